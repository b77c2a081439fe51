import { pick } from 'es-toolkit';
import { ShareType } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { Avatar, ImageSizes } from '@/api/records/images';
import type { ShareAttributes } from '@/api/records/listItemBodies';
import type {
  ListItem,
  ListItemContainer,
  ListSearchListItemContainer,
  RecurringTask,
  RecurringTaskAttributes,
  Share,
  ShareContainer,
} from '@/api/records/listItems';
import type { ListMemberContainer } from '@/api/records/members';
import {
  DEFAULT_CATEGORY_ID,
  DEFAULT_MONEY_TRANSFER_CATEGORY_ID,
  isExpenseListItemContainer,
  isIncomeListItemContainer,
  isListMemberContainer,
  isListPaymentListItemContainer,
  isListPaymentListItemParticipant,
  isMemberInstanceContainer,
  isQueueListItemContainer,
} from './listItemRecords';
import {
  isListSearchExpenseListItemContainer,
  isListSearchIncomeListItemContainer,
  isListSearchListPaymentListItemContainer,
} from './listSearchRecords';

export const GenericListTransactionType = {
  Expense: 'expense',
  Income: 'income',
  ListPayment: 'list_payment',
} as const;
export type GenericListTransactionType =
  (typeof GenericListTransactionType)[keyof typeof GenericListTransactionType];

/** By member id in the editor. */
export type GenericListShares = Record<
  string,
  { id: string; meta: Share['meta']; amount: Amount; source_amount: Amount }
>;

export type GenericListMember = {
  id: string;
  /** Absent for somebody without an account. */
  userId?: string | null;
  avatar: Avatar;
  nickname: string;
};

/** The editor's working copy of an item of any kind. */
export type GenericListTransaction = {
  type: GenericListTransactionType;
  id: string;
  /** Present when the item is shown from the offline queue. */
  queue_id?: string;
  list_id: string;
  category_id: number;
  category_source: string;
  name: string;
  /** Who paid, or who received an income. */
  payer_id: string;
  /** Who received a money transfer. */
  receiver_id?: string;
  date: string;
  source_amount: Amount;
  amount: Amount;
  exchange_rate: number;
  shares?: GenericListShares;
  image?: ImageSizes;
  recurring_task_attributes?: RecurringTaskAttributes;
};

export const transformSharesAttributesToShareContainerWithCurrency = (
  shares: ShareAttributes[],
  sourceCurrency: string,
  targetCurrency: string,
): ShareContainer[] =>
  shares.map(({ id, member_id, meta, amount, source_amount }) => ({
    share: {
      id,
      member_id,
      meta,
      member_instance_id: null,
      member_instance: null,
      amount: { ...amount, currency: targetCurrency },
      source_amount: { ...source_amount, currency: sourceCurrency } as Amount,
    },
  }));

export const transformShareContainerToShareAttributes = (
  shares: ShareContainer[],
): ShareAttributes[] =>
  shares.map(({ share: { id, member_id, meta, amount, source_amount } }) => ({
    id,
    member_id,
    meta,
    amount,
    source_amount,
  }));

export const toGenericListShares = (shares: ShareContainer[]): GenericListShares =>
  Object.fromEntries(
    shares.map(({ share: { member_instance_id, member_id, meta, amount, source_amount } }) => {
      const id = member_instance_id || member_id;
      return [id, { id, meta, amount, source_amount: source_amount ?? amount }];
    }),
  );

export const transformGenericListSharesToShareContainers = (
  shares: GenericListShares,
): ShareContainer[] =>
  Object.entries(shares).map(([member_id, { id, meta, amount, source_amount }]) => ({
    share: {
      id,
      member_id,
      member_instance_id: null,
      member_instance: null,
      amount,
      source_amount,
      meta:
        meta.type === ShareType.Exact && meta.multiplier > 0
          ? { ...meta, type: ShareType.Percent }
          : meta,
    },
  }));

/** Of a list member, a participant of a money transfer, or a member as settled. */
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

/** Settled items name the member by the instance that was settled. */
export const getListMemberShare = (shares: ShareContainer[], { member }: ListMemberContainer) =>
  shares.find(
    ({ share: { member_id, member_instance } }) =>
      member_id === member.id ||
      member_instance?.member_id === member.id ||
      (member.user_id && member_instance?.user?.user.id === member.user_id),
  );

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
  if (isExpenseListItemContainer(container)) {
    const { expense } = container;
    return {
      ...fieldsOf(expense, DEFAULT_CATEGORY_ID),
      type: GenericListTransactionType.Expense,
      payer_id: expense.payed_by_id,
      date: expense.payed_on,
      shares: toGenericListShares(expense.shares),
      recurring_task_attributes: toRecurringTaskAttributes(expense.recurring_task),
    };
  }
  if (isIncomeListItemContainer(container)) {
    const { income } = container;
    return {
      ...fieldsOf(income, DEFAULT_CATEGORY_ID),
      type: GenericListTransactionType.Income,
      payer_id: income.received_by_id,
      date: income.received_on,
      shares: toGenericListShares(income.shares),
      recurring_task_attributes: toRecurringTaskAttributes(income.recurring_task),
    };
  }
  if (isListPaymentListItemContainer(container)) {
    const { list_payment } = container;
    return {
      ...fieldsOf(list_payment, DEFAULT_MONEY_TRANSFER_CATEGORY_ID),
      type: GenericListTransactionType.ListPayment,
      payer_id: list_payment.payer_id,
      receiver_id: list_payment.beneficiary_id,
      date: list_payment.payed_on,
    };
  }
  return undefined;
}

/** What an item adds to the user's balance in the list; null when it doesn't concern them. */
export function getYourShareFractional(
  userId: string,
  container: ListSearchListItemContainer,
  currentMember?: ListMemberContainer,
  payerMember?: ListMemberContainer,
  beneficiaryMember?: ListMemberContainer,
): Amount | null {
  const isUser = (container: ListMemberContainer | undefined) =>
    container !== undefined &&
    (container.member.id === currentMember?.member.id || container.member.user_id === userId);

  if (isListSearchListPaymentListItemContainer(container)) {
    const { amount } = container.list_payment;
    if (isUser(payerMember)) return amount;
    return isUser(beneficiaryMember) ? { ...amount, fractional: -amount.fractional } : null;
  }

  const isIncome = isListSearchIncomeListItemContainer(container);
  if (!isIncome && !isListSearchExpenseListItemContainer(container)) return null;
  const item = isIncome ? container.income : container.expense;
  const paid = isUser(payerMember) ? item.amount.fractional : 0;
  const share = currentMember && getListMemberShare(item.shares, currentMember)?.share;
  const total = paid - (share?.amount?.fractional ?? 0);
  return total ? { ...item.amount, fractional: isIncome ? -total : total } : null;
}
