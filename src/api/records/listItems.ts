import type {
  ListItemState,
  PayableState,
  RecurringFrequency,
  RecurringReminderOffset,
  ShareType,
} from '../entities/enumerations';
import type { Amount } from './amount';
import type { ImageContainer } from './images';
import type { ListMember, MemberInstance } from './members';
import type { EffectivePayment, EffectivePaymentRequest, Party } from './parties';
import type { Permissions } from './permissions';

export type ListItemContainer =
  ExpenseListItemContainer | IncomeListItemContainer | ListPaymentListItemContainer;

export type ExpenseListItemContainer = { expense: Expense; permissions: Permissions };
export type IncomeListItemContainer = { income: Income; permissions: Permissions };
export type ListPaymentListItemContainer = { list_payment: ListPayment; permissions: Permissions };

export type ListItem = Expense | Income | ListPayment;

type ListItemFields = {
  id: string;
  list_id: string;
  list_name: string;
  name: string;
  category?: ListItemCategory | null;
  /** In the currency of the list. */
  amount: Amount;
  /** In the currency in which it was entered. */
  source_amount: Amount;
  /** The decimal rate that turns `source_amount` into `amount`. */
  exchange_rate: string;
  image: ImageContainer;
  status: ListItemState;
  settle_id: string | null;
  settle?: SettleSummaryContainer | null;
  created_at: number;
  updated_at: number;
};

export type Expense = ListItemFields & {
  payed_by_id: string;
  payed_by_member_instance_id: string | null;
  /** A calendar date, "yyyy-mm-dd". */
  payed_on: string;
  shares: ShareContainer[];
  recurring_task?: RecurringTask | null;
};

export type Income = ListItemFields & {
  received_by_id: string;
  received_by_member_instance_id: string | null;
  received_on: string;
  shares: ShareContainer[];
  recurring_task?: RecurringTask | null;
};

/** A money transfer from one member to another. */
export type ListPayment = ListItemFields & {
  payer_id: string;
  payer_name: string;
  payer: ListPaymentListItemParticipant | null;
  payer_member_instance_id: string | null;
  beneficiary_id: string;
  beneficiary_name: string;
  beneficiary: ListPaymentListItemParticipant | null;
  beneficiary_member_instance_id: string | null;
  payed_on: string;
  /** Absent until the transfer has been sent to the server. */
  state?: PayableState;
  marked_as_paid_at: number | null;
  effective_payment: EffectivePayment;
  effective_payment_request: EffectivePaymentRequest;
};

export type ListPaymentListItemParticipant = Party & {
  member: Pick<ListMember, 'id' | 'nickname' | 'avatar'>;
};

export type ListItemCategory = {
  id: number;
  /** Who chose it: "auto", "suggested" or "user_defined". */
  category_source: string | null;
};

export type ShareContainer = { share: Share };

export type Share = {
  id: string;
  member_id: string;
  member_instance_id: string | null;
  member_instance: MemberInstance | null;
  meta: ShareMeta;
  amount: Amount;
  source_amount?: Amount;
};

/** The multiplier is the weight of a factor share and the fraction of a percent share. */
export type ShareMeta = { type: ShareType; multiplier: number };

export type RecurringTaskAttributes = {
  /** An ISO date and time. */
  execute_at: string;
  frequency: RecurringFrequency;
  reminder_offset: RecurringReminderOffset;
};

export type RecurringTask = RecurringTaskAttributes & {
  id: string;
  reference_list_item_id: string;
  recurring_start_date: string;
  next_occurrence_at?: number | null;
};

export type SettleSummaryContainer = { settle: SettleSummary };

export type SettleSummary = {
  id: string;
  list_id: string;
  list_name: string;
  /** The date and the sequence number on that date, which identify a settlement for users. */
  unique_name_attributes: { date: string; daily_number: number };
  created_at: number;
};

export type ListSearchListItemContainer =
  | ListSearchExpenseListItemContainer
  | ListSearchIncomeListItemContainer
  | ListSearchListPaymentListItemContainer;

export type ListSearchExpenseListItemContainer = { expense: Expense };
export type ListSearchIncomeListItemContainer = { income: Income };
export type ListSearchListPaymentListItemContainer = { list_payment: ListPayment };

export type ListSearchAggregations = { category?: CategoryAggregation[] };

/** The number of results in the category whose id is `key`. */
export type CategoryAggregation = { key: string; count: number };
