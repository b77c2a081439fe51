import { dateToShortIsoString } from '@/api/dates';
import { DEFAULT_CATEGORY_ID } from '@/api/entities/categories';
import { type ShareType, SplitTemplateShareType } from '@/api/entities/enumerations';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import type { Currency } from '@/money/currencies/table';
import type { Amounts } from '@/money/split/changeCurrency';
import type {
  GenericListMember,
  GenericListTransaction,
} from '@/state/transactions/genericListTransaction';
import { isActiveShare } from '@/state/transactions/shares';
import { GenericListTransactionType } from '@/state/transactions/transactionType';

/** What an expense or income is split by, besides exact amounts. */
export const TransactionMode = { Shares: 0, Percentage: 1 } as const;
export type TransactionMode = (typeof TransactionMode)[keyof typeof TransactionMode];

export type TransactionErrors = Partial<
  Record<'description' | 'amount' | 'participants' | 'shares', string>
>;

type Split = Pick<GenericListTransaction, 'shares' | 'source_amount'>;

/** The editing state that all screens of the transaction navigator share. */
export type ListTransactionScaffold = {
  mode: TransactionMode;
  /** The split that was entered in the other mode, and what it became in this one. */
  otherMode?: { entered: Split; converted: Split };
  /** Absent until the first `Init`. */
  transaction?: GenericListTransaction;
  /** The stored transaction without what the user has changed; absent for a new one. */
  stored?: GenericListTransaction;
  /** The share whose stepper is open. */
  lastShareId?: string;
  /** In display order. */
  members: GenericListMember[];
  /** "Split equally" was the last change of the split, so it also counts for people who join. */
  isSplitEqually: boolean;
  /** A total was typed or loaded. Until then, typing exact shares sets the total to their sum. */
  amountTouched: boolean;
  /** The currency in which amounts are entered. */
  sourceCurrency: Currency;
  /** The amounts before that currency was changed. */
  typedAmounts: Amounts;
  /** The list's currency. */
  targetCurrency: Currency;
  errors: TransactionErrors;
  /** An expense that was stored with a negative amount may keep one. */
  isExistingNegativeExpense: boolean;
  /** Nothing here is unsaved, so the next `Init` loads the stored transaction again. */
  isSaved: boolean;
};

/** The editing state after `Init`. */
export type LoadedScaffold = ListTransactionScaffold & { transaction: GenericListTransaction };

export type InitialScaffold = Pick<
  LoadedScaffold,
  'transaction' | 'stored' | 'members' | 'sourceCurrency' | 'targetCurrency'
>;

export const EMPTY_SCAFFOLD: ListTransactionScaffold = {
  mode: TransactionMode.Shares,
  members: [],
  isSplitEqually: false,
  amountTouched: false,
  sourceCurrency: findByIsoOrDefault(),
  targetCurrency: findByIsoOrDefault(),
  typedAmounts: {},
  errors: {},
  isExistingNegativeExpense: false,
  isSaved: false,
};

/** A new expense of today. `members` are in display order, so the user is the payer. */
export function initialScaffold(
  id: string,
  list: { id: string; currency: string },
  members: GenericListMember[],
  lastUsedCurrency = list.currency,
): InitialScaffold | undefined {
  const [payer, receiver = payer] = members;
  if (!payer) return undefined;
  return {
    members,
    sourceCurrency: findByIsoOrDefault(lastUsedCurrency),
    targetCurrency: findByIsoOrDefault(list.currency),
    transaction: {
      type: GenericListTransactionType.Expense,
      id,
      list_id: list.id,
      category_id: DEFAULT_CATEGORY_ID,
      category_source: 'auto',
      name: '',
      payer_id: payer.id,
      receiver_id: receiver?.id,
      date: dateToShortIsoString(new Date()),
      exchange_rate: 0,
      shares: {},
    },
  };
}

/** A transaction that is stored or queued, in the currency in which it was entered. */
export function storedScaffold(
  transaction: GenericListTransaction,
  members: GenericListMember[],
  listCurrency = transaction.amount?.currency,
): InitialScaffold | undefined {
  if (members.length === 0) return undefined;
  return {
    transaction,
    stored: transaction,
    members,
    sourceCurrency: findByIsoOrDefault(transaction.source_amount?.currency),
    targetCurrency: findByIsoOrDefault(listCurrency),
  };
}

export const isOnList = ({ members }: ListTransactionScaffold, memberId: string | undefined) =>
  members.some(({ id }) => id === memberId);

export const sharesOf = ({ transaction }: Pick<ListTransactionScaffold, 'transaction'>) =>
  Object.values(transaction?.shares ?? {});

export const sharesOfType = (scaffold: ListTransactionScaffold, type: ShareType) =>
  sharesOf(scaffold).filter(({ meta }) => meta.type === type);

export const shareCount = (scaffold: ListTransactionScaffold) =>
  sharesOf(scaffold).filter(isActiveShare).length;

export const hasAnyShares = (scaffold: ListTransactionScaffold) => shareCount(scaffold) > 0;

/** The mode as a group names it. */
export const shareTypeOf = ({ mode }: ListTransactionScaffold): SplitTemplateShareType =>
  mode === TransactionMode.Percentage
    ? SplitTemplateShareType.Percent
    : SplitTemplateShareType.Factor;
