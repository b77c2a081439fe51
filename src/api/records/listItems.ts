import {
  type ListItemState,
  type PayableState,
  type RecurringFrequency,
  RecurringReminderOffset,
  type ShareType,
} from '../entities/enumerations';
import {
  allOf,
  checked,
  count,
  day,
  decimal,
  either,
  enumeration,
  id,
  integer,
  label,
  maybe,
  nullable,
  number,
  optional,
  or,
  orAbsent,
  orNull,
  readableOf,
  record,
  recordOrEmpty,
  type Shape,
  type TypeOf,
  text,
  time,
  UNREADABLE,
  Unreadable,
} from '../shape';
import { type Amount, amountShape, enteredRecord } from './amount';
import { avatarShape, imageContainerShape } from './images';
import { memberInstanceFields } from './members';
import { effectivePaymentRequestShape, effectivePaymentShape, partyFields } from './parties';
import { permissionsShape } from './permissions';

// What items are made of

/** The multiplier is the weight of a factor share and the fraction of a percent share. */
export type ShareMeta = TypeOf<typeof shareMetaShape>;
export const shareMetaShape = record({ type: enumeration<ShareType>(), multiplier: number });

const shareFieldsShape = record({
  id: label,
  member_id: label,
  member_instance_id: orNull(text),
  member_instance: orNull(record({ ...memberInstanceFields, id: label })),
  meta: shareMetaShape,
  amount: amountShape,
  source_amount: optional(amountShape),
});

/** A settled share may name its member only in the snapshot of that member. */
const shareShape: typeof shareFieldsShape = (value) => {
  const share = shareFieldsShape(value);
  if (share instanceof Unreadable || share.member_id) return share;
  const member_id = share.member_instance?.member_id;
  return member_id ? { ...share, member_id } : UNREADABLE.inside('member_id');
};

export type Share = TypeOf<typeof shareShape>;
export type ShareContainer = TypeOf<typeof shareContainerShape>;
const shareContainerShape = record({ share: shareShape });

export type ListItemCategory = TypeOf<typeof listItemCategoryShape>;
const listItemCategoryShape = record({
  id: integer,
  /** Who chose it: "auto", "suggested" or "user_defined". */
  category_source: orNull(text),
});

export type RecurringTask = TypeOf<typeof recurringTaskShape>;
const recurringTaskShape = record({
  id: label,
  reference_list_item_id: label,
  recurring_start_date: label,
  /** An ISO date and time. */
  execute_at: text,
  frequency: enumeration<RecurringFrequency>(),
  reminder_offset: or(enumeration<RecurringReminderOffset>(), RecurringReminderOffset.Never),
  next_occurrence_at: maybe(number),
});

export type RecurringTaskAttributes = Pick<
  RecurringTask,
  'execute_at' | 'frequency' | 'reminder_offset'
>;

export const settleSummaryFields = {
  id,
  list_id: label,
  list_name: label,
  /** The date and the sequence number on that date, which identify a settlement for users. */
  unique_name_attributes: recordOrEmpty({ date: label, daily_number: count }),
  created_at: time,
};

export type SettleSummary = SettleSummaryContainer['settle'];
export type SettleSummaryContainer = TypeOf<typeof settleSummaryContainerShape>;
export const settleSummaryContainerShape = record({ settle: record(settleSummaryFields) });

export type ListPaymentListItemParticipant = TypeOf<typeof participantShape>;
const participantShape = record({
  ...partyFields,
  member: record({ id, nickname: label, avatar: avatarShape }),
});

// The three kinds of item

const listItemFields = {
  id,
  list_id: id,
  list_name: label,
  name: label,
  category: maybe(listItemCategoryShape),
  /** In the currency of the list. */
  amount: amountShape,
  /** In the currency in which it was entered. */
  source_amount: amountShape,
  /** The decimal rate that turns `source_amount` into `amount`. */
  exchange_rate: decimal,
  image: imageContainerShape,
  status: enumeration<ListItemState>(),
  settle_id: nullable(text),
  settle: maybe(settleSummaryContainerShape),
  created_at: time,
  updated_at: time,
};

type SharedItem = { amount: Amount; source_amount: Amount; shares: ShareContainer[] };

/** A share's `amount` can stand in for its `source_amount` only if nothing was converted. */
const withShares = <Item extends SharedItem>(shape: Shape<Item>) =>
  checked(
    shape,
    'shares',
    ({ amount, source_amount, shares }) =>
      amount.currency === source_amount.currency ||
      shares.every(({ share }) => share.source_amount),
  );

export type Expense = TypeOf<typeof expenseShape>;
const expenseShape = withShares(
  enteredRecord({
    ...listItemFields,
    payed_by_id: id,
    payed_by_member_instance_id: orNull(text),
    payed_on: day,
    shares: allOf(shareContainerShape),
    recurring_task: maybe(recurringTaskShape),
  }),
);

export type Income = TypeOf<typeof incomeShape>;
const incomeShape = withShares(
  enteredRecord({
    ...listItemFields,
    received_by_id: id,
    received_by_member_instance_id: orNull(text),
    received_on: day,
    shares: allOf(shareContainerShape),
    recurring_task: maybe(recurringTaskShape),
  }),
);

/** A money transfer from one member to another. */
export type ListPayment = TypeOf<typeof listPaymentShape>;
const listPaymentShape = enteredRecord({
  ...listItemFields,
  payer_id: id,
  payer_name: label,
  payer: orNull(participantShape),
  payer_member_instance_id: orNull(text),
  beneficiary_id: id,
  beneficiary_name: label,
  beneficiary: orNull(participantShape),
  beneficiary_member_instance_id: orNull(text),
  payed_on: day,
  /** Absent only in the offline queue, whose transfers count as paid. */
  state: enumeration() as Shape<PayableState | undefined>,
  marked_as_paid_at: orNull(number),
  effective_payment: effectivePaymentShape,
  effective_payment_request: effectivePaymentRequestShape,
});

export type ListItem = Expense | Income | ListPayment;

export type ExpenseListItemContainer = TypeOf<typeof expenseContainerShape>;
export const expenseContainerShape = record({
  expense: expenseShape,
  permissions: permissionsShape,
});

export type IncomeListItemContainer = TypeOf<typeof incomeContainerShape>;
export const incomeContainerShape = record({ income: incomeShape, permissions: permissionsShape });

export type ListPaymentListItemContainer = TypeOf<typeof listPaymentContainerShape>;
export const listPaymentContainerShape = record({
  list_payment: listPaymentShape,
  permissions: permissionsShape,
});

export type ListItemContainer = TypeOf<typeof listItemContainerShape>;
export const listItemContainerShape = either(
  expenseContainerShape,
  incomeContainerShape,
  listPaymentContainerShape,
);

// Search results

export type ListSearchListItemContainer = TypeOf<typeof searchResultShape>;
export const searchResultShape = either(
  record({ expense: expenseShape }),
  record({ income: incomeShape }),
  record({ list_payment: listPaymentShape }),
);

export type ListSearchExpenseListItemContainer = { expense: Expense };
export type ListSearchIncomeListItemContainer = { income: Income };
export type ListSearchListPaymentListItemContainer = { list_payment: ListPayment };

/** The number of results in the category whose id is `key`. */
export type CategoryAggregation = TypeOf<typeof categoryAggregationShape>;
const categoryAggregationShape = record({ key: either(id, integer), count });

export type ListSearchAggregations = TypeOf<typeof searchAggregationsShape>;
export const searchAggregationsShape = recordOrEmpty({
  category: orAbsent(readableOf(categoryAggregationShape)),
});
