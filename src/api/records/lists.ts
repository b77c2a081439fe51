import type { ListActivityType, ListNotificationSetting } from '../entities/enumerations';
import type { Amount } from './amount';
import type { ImageContainer } from './images';
import type { Permissions, PermissionsContainer } from './permissions';

export type ListContainer = {
  list: List;
  permissions: ListPermissions;
};

export type List = {
  id: string;
  name: string;
  currency: string;
  image: ImageContainer;
  settles_count: number;
  latest_activity?: { activity: ListActivity } | null;
  created_at: number;
  modified_at: number;
};

/** `settles.permissions.create` says whether the user may settle the list. */
export type ListPermissions = Permissions & { settles?: PermissionsContainer };

export type ListActivity =
  | Activity<typeof ListActivityType.AddExpense, { payer: ListActor } & ActivityAmounts>
  | Activity<typeof ListActivityType.AddIncome, { receiver: ListActor } & ActivityAmounts>
  | Activity<
      typeof ListActivityType.AddListPayment,
      { payer?: ListActor | null; beneficiary?: ListActor | null } & ActivityAmounts
    >
  | Activity<
      typeof ListActivityType.EditExpense | typeof ListActivityType.EditIncome,
      { actor: ListActor } & ActivityItem
    >
  | Activity<typeof ListActivityType.ListSettled, { actor: ListActor }>
  | Activity<
      typeof ListActivityType.MemberAccepted | typeof ListActivityType.AcceptedMemberDeleted,
      { member: ListActor }
    >;

type Activity<Type extends ListActivityType, Data> = {
  type: Type;
  data: Data;
  created_at: number;
};

export type ListActor = { user_id: string | null; nickname: string };

type ActivityItem = { list_item: { description: string } };
type ActivityAmounts = ActivityItem & { amount: Amount; source_amount?: Amount };

export type ListConfigurationContainer = {
  configuration: { notifications: ListNotificationSetting };
};
