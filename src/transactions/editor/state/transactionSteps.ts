import { mapValues } from 'es-toolkit/object';
import { DEFAULT_CATEGORY_ID, DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import { RecurringFrequency, RecurringReminderOffset } from '@/api/entities/enumerations';
import type { ZelvantoError } from '@/api/errors';
import type { RecurringTaskAttributes } from '@/api/records/listItems';
import { findByIsoOrDefault, getCurrencyPrecision } from '@/money/currencies/currency';
import { currentIsoTime } from '@/money/format/dates';
import { changeCurrency } from '@/money/split/changeCurrency';
import { isGenericListPaymentListTransaction } from '@/state/transactions/genericListTransaction';
import { fractionalOf } from '@/state/transactions/shares';
import type { GenericListTransactionType } from '@/state/transactions/transactionType';
import { clearErrors, recalculateShares, setAmount } from './recalculateShares';
import { remainingAmount, remainingFraction } from './remainder';
import { isOnList, type LoadedScaffold, type TransactionErrors, TransactionMode } from './scaffold';
import { splitAmongMembers } from './shareSteps';

// The reducer's steps for everything except the split. They mutate an Immer draft.

export function updateFractional(state: LoadedScaffold, fractional: number | undefined) {
  const { transaction } = state;
  if (transaction.source_amount?.fractional === fractional) return;
  if (fractional) setAmount(state, transaction, fractional);
  else transaction.source_amount = undefined;
  state.amountTouched = Boolean(fractional);
  recalculateShares(state);
}

/** Keeps the typed numbers: 10 yen become 10 euros. */
export function updateCurrency(state: LoadedScaffold, isoCode: string) {
  if (state.sourceCurrency.iso_code === isoCode) return;
  const { transaction, sourceCurrency: previous } = state;
  state.sourceCurrency = findByIsoOrDefault(isoCode);
  transaction.exchange_rate = 0;
  const shares = mapValues(transaction.shares, ({ source_amount }) => source_amount);
  const amounts = { total: transaction.source_amount, ...shares };
  changeCurrency(amounts, state.sourceCurrency.iso_code, state.typedAmounts);

  if (getCurrencyPrecision(state.sourceCurrency) === getCurrencyPrecision(previous)) return;
  // Stored percentages of exact amounts can miss 100%, and would no longer give those amounts.
  const isByPercentage = state.mode === TransactionMode.Percentage;
  const isExact = isByPercentage && !remainingAmount(state) && remainingFraction(state) !== 0;
  if (!isExact) recalculateShares(state);
}

export function updatePayer(state: LoadedScaffold, memberId: string) {
  const { transaction } = state;
  if (transaction.payer_id === memberId) return;
  if (isGenericListPaymentListTransaction(transaction) && transaction.receiver_id === memberId) {
    transaction.receiver_id = transaction.payer_id;
  }
  transaction.payer_id = memberId;
  // Percentages of exact amounts are stored rounded, so they would no longer give those amounts.
  if (state.mode === TransactionMode.Percentage && remainingAmount(state) === 0) clearErrors(state);
  else recalculateShares(state);
}

export function updateReceiver({ transaction }: LoadedScaffold, memberId: string) {
  if (!isGenericListPaymentListTransaction(transaction)) return;
  if (transaction.payer_id === memberId) transaction.payer_id = transaction.receiver_id ?? memberId;
  transaction.receiver_id = memberId;
}

/** The first member who is not the payer. */
function chooseReceiver({ transaction, members }: LoadedScaffold) {
  const { payer_id } = transaction;
  transaction.receiver_id = members.find(({ id }) => id !== payer_id)?.id ?? payer_id;
}

/** After somebody has joined or left the list. A payer who has left is chosen again by the user. */
export function followMembers(state: LoadedScaffold) {
  if (state.transaction.receiver_id === state.transaction.payer_id) chooseReceiver(state);
  splitAmongMembers(state);
}

export function updateDate({ transaction }: LoadedScaffold, date: string) {
  transaction.date = date;
}

export function updateDescription(state: LoadedScaffold, name: string) {
  if (state.transaction.name === name) return;
  state.transaction.name = name;
  clearErrors(state);
}

export type CategorySource = 'auto' | 'suggested' | 'user_defined';

/** Only the user can replace a category that the user picked. */
export function updateCategory(
  { transaction }: LoadedScaffold,
  { categoryId, source }: { categoryId: number; source: CategorySource },
) {
  const isKept =
    transaction.category_source === 'user_defined' || transaction.category_id === categoryId;
  if (isKept && source !== 'user_defined') return;
  transaction.category_id = categoryId;
  transaction.category_source = source;
}

export function updateTransactionType(state: LoadedScaffold, type: GenericListTransactionType) {
  const { transaction } = state;
  if (transaction.type === type) return;
  transaction.type = type;

  const isTransfer = isGenericListPaymentListTransaction(transaction);
  if (transaction.category_source === 'auto') {
    transaction.category_id = isTransfer ? DEFAULT_MONEY_TRANSFER_CATEGORY_ID : DEFAULT_CATEGORY_ID;
  }
  if (fractionalOf(transaction) < 0) setAmount(state, transaction, -fractionalOf(transaction));
  const { payer_id, receiver_id } = transaction;
  if (isTransfer && (receiver_id === payer_id || !isOnList(state, receiver_id))) {
    chooseReceiver(state);
  }
  recalculateShares(state);
}

function setRecurrence({ transaction }: LoadedScaffold, change: Partial<RecurringTaskAttributes>) {
  transaction.recurring_task_attributes = {
    frequency: RecurringFrequency.Never,
    reminder_offset: RecurringReminderOffset.Never,
    ...transaction.recurring_task_attributes,
    ...change,
    execute_at: currentIsoTime(),
  };
}

export const setRecurringFrequency = (state: LoadedScaffold, frequency: RecurringFrequency) =>
  setRecurrence(state, { frequency });

export const setRecurringReminderOffset = (
  state: LoadedScaffold,
  reminder_offset: RecurringReminderOffset,
) => setRecurrence(state, { reminder_offset });

export function setError(state: LoadedScaffold, errors: TransactionErrors) {
  state.errors = { ...state.errors, ...errors };
}

/** Shows one of the server's messages, at the first field that has one. */
export function setZelvantoError(state: LoadedScaffold, { errors, message }: ZelvantoError) {
  const description = errors.name?.[0];
  const amount = errors.amount?.[0] ?? errors.source_amount?.[0];
  const shares = errors.shares?.[0];
  if (description) setError(state, { description });
  else if (amount) setError(state, { amount });
  else setError(state, shares ? { shares } : { participants: message });
}
