import { pick } from 'es-toolkit/object';
import { DEFAULT_CATEGORY_ID, DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import type { Amount } from '@/api/records/amount';
import type { Avatar, ImageSizes } from '@/api/records/images';
import type {
  Expense,
  Income,
  ListItem,
  ListItemContainer,
  RecurringTask,
  RecurringTaskAttributes,
} from '@/api/records/listItems';
import {
  isExpenseListItemContainer,
  isIncomeListItemContainer,
  isListMemberContainer,
  isListPaymentListItemContainer,
  isListPaymentListItemParticipant,
  isMemberInstanceContainer,
  isQueueListItemContainer,
} from './listItemRecords';
import { type GenericListShares, toGenericListShares } from './shares';
import { GenericListTransactionType } from './transactionType';

export type GenericListMember = {
  id: string;
  /** Absent for somebody without an account. */
  userId?: string | null;
  avatar: Avatar;
  nickname: string;
};

/** The editor's working copy of a transaction of any type. */
export type GenericListTransaction = {
  type: GenericListTransactionType;
  id: string;
  /** Present when the item is shown from the offline queue. */
  queue_id?: string;
  list_id: string;
  category_id: number;
  category_source: string;
  name: string;
  /** The member who paid or, for an income, who received it. */
  payer_id: string;
  /** The recipient of a money transfer. */
  receiver_id?: string;
  date: string;
  /** Absent while no amount is entered. */
  source_amount?: Amount;
  /** In the list's currency, as stored. Editing doesn't update it. */
  amount?: Amount;
  /** 0 when the rate has to be looked up on save. */
  exchange_rate: number;
  /** A money transfer ignores them. */
  shares: GenericListShares;
  image?: ImageSizes;
  recurring_task_attributes?: RecurringTaskAttributes;
};

/** Converts a list member, a money transfer participant or a member instance. */
export function toGenericListMember(record: unknown): GenericListMember | undefined {
  if (isListMemberContainer(record)) {
    const { id, user_id, avatar, nickname } = record.member;
    return { id, userId: user_id, avatar, nickname };
  }
  if (isListPaymentListItemParticipant(record)) {
    const { id, avatar, nickname } = record.member;
    return { id, userId: record.user?.id, avatar, nickname };
  }
  if (isMemberInstanceContainer(record)) {
    const { member_id, user, avatar, nickname } = record.member_instance;
    return { id: member_id, userId: user?.user.id, avatar, nickname };
  }
  return undefined;
}

const toRecurringTaskAttributes = (
  task: RecurringTask | null | undefined,
): RecurringTaskAttributes | undefined =>
  task ? pick(task, ['execute_at', 'frequency', 'reminder_offset']) : undefined;

export function toGenericListTransaction(
  container: ListItemContainer,
): GenericListTransaction | undefined {
  const fieldsOf = (item: ListItem, defaultCategoryId: number) => ({
    id: item.id,
    queue_id: isQueueListItemContainer(container) ? container.queue_info.queue_id : undefined,
    list_id: item.list_id,
    category_id: item.category?.id ?? defaultCategoryId,
    category_source: item.category?.category_source ?? 'auto',
    name: item.name,
    source_amount: item.source_amount,
    amount: item.amount,
    exchange_rate: Number.parseFloat(item.exchange_rate),
    image: item.image.image ?? undefined,
  });
  const sharedFieldsOf = (item: Expense | Income) => ({
    ...fieldsOf(item, DEFAULT_CATEGORY_ID),
    shares: toGenericListShares(item.shares),
    recurring_task_attributes: toRecurringTaskAttributes(item.recurring_task),
  });
  if (isExpenseListItemContainer(container)) {
    const { expense } = container;
    return {
      ...sharedFieldsOf(expense),
      type: GenericListTransactionType.Expense,
      payer_id: expense.payed_by_id,
      date: expense.payed_on,
    };
  }
  if (isIncomeListItemContainer(container)) {
    const { income } = container;
    return {
      ...sharedFieldsOf(income),
      type: GenericListTransactionType.Income,
      payer_id: income.received_by_id,
      date: income.received_on,
    };
  }
  if (isListPaymentListItemContainer(container)) {
    const { list_payment } = container;
    return {
      ...fieldsOf(list_payment, DEFAULT_MONEY_TRANSFER_CATEGORY_ID),
      type: GenericListTransactionType.ListPayment,
      payer_id: list_payment.payer_id,
      receiver_id: list_payment.beneficiary_id,
      shares: {},
      date: list_payment.payed_on,
    };
  }
  return undefined;
}

type MaybeTransaction = Pick<GenericListTransaction, 'type'> | undefined;

export const isGenericExpenseListTransaction = (transaction: MaybeTransaction) =>
  transaction?.type === GenericListTransactionType.Expense;
export const isGenericIncomeListTransaction = (transaction: MaybeTransaction) =>
  transaction?.type === GenericListTransactionType.Income;
export const isGenericListPaymentListTransaction = (transaction: MaybeTransaction) =>
  transaction?.type === GenericListTransactionType.ListPayment;
