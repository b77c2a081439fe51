import type { ListActivityType, ListNotificationSetting } from '../entities/enumerations';
import { DEFAULT_CURRENCY } from '../limits';
import {
  enumeration,
  id,
  integer,
  label,
  maybe,
  number,
  optional,
  orAbsent,
  orNull,
  record,
  recordOrEmpty,
  type TypeOf,
  text,
  time,
  withDefault,
} from '../shape';
import { amountShape } from './amount';
import { imageContainerShape } from './images';
import { permissionFields, permissionsContainerShape } from './permissions';

export type ListActor = TypeOf<typeof listActorShape>;
const listActorShape = record({ user_id: orNull(text), nickname: label });

export type ListActivity = TypeOf<typeof listActivityShape>;
const listActivityShape = record({
  type: enumeration<ListActivityType>(),
  /** Which of these are present depends on the type. */
  data: recordOrEmpty({
    payer: maybe(listActorShape),
    beneficiary: maybe(listActorShape),
    receiver: maybe(listActorShape),
    actor: maybe(listActorShape),
    member: maybe(listActorShape),
    list_item: orAbsent(record({ description: label })),
    amount: optional(amountShape),
    source_amount: optional(amountShape),
  }),
  created_at: number,
});

export type List = TypeOf<typeof listShape>;
const listShape = record({
  id,
  name: label,
  currency: withDefault(id, DEFAULT_CURRENCY),
  image: imageContainerShape,
  /** Null if it is unknown. */
  settles_count: orNull(integer),
  latest_activity: maybe(record({ activity: listActivityShape })),
  created_at: time,
  modified_at: time,
});

export type ListPermissions = ListContainer['permissions'];
export type ListContainer = TypeOf<typeof listContainerShape>;
export const listContainerShape = record({
  list: listShape,
  permissions: recordOrEmpty({
    ...permissionFields,
    /** `settles.permissions.create` says whether the user may settle the list. */
    settles: orAbsent(permissionsContainerShape),
  }),
});

export const listConfigurationContainerShape = record({
  configuration: record({ notifications: enumeration<ListNotificationSetting>() }),
});
