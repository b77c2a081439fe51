import { xor } from 'es-toolkit/array';
import { isEqual } from 'es-toolkit/predicate';
import { produce } from 'immer';
import { ShareType } from '@/api/entities/enumerations';
import {
  isGenericExpenseListTransaction,
  isGenericListPaymentListTransaction,
} from '@/state/transactions/genericListTransaction';
import { fractionalOf } from '@/state/transactions/shares';
import { differences, mergeTransactions } from '../../mergeTransactions';
import {
  EMPTY_SCAFFOLD,
  type InitialScaffold,
  type ListTransactionScaffold,
  type LoadedScaffold,
  sharesOf,
  TransactionMode,
} from './scaffold';
import {
  decrementShare,
  emptyShare,
  incrementShare,
  reset,
  setExact,
  splitTemplate,
  updateSharePercent,
  updateTransactionMode,
} from './shareSteps';
import {
  followMembers,
  setError,
  setRecurringFrequency,
  setRecurringReminderOffset,
  setZelvantoError,
  updateCategory,
  updateCurrency,
  updateDate,
  updateDescription,
  updateFractional,
  updatePayer,
  updateReceiver,
  updateTransactionType,
} from './transactionSteps';

type Step<Payload> = (state: LoadedScaffold, payload: Payload) => void;

const exceptForTransfers =
  <Payload>(step: Step<Payload>): Step<Payload> =>
  (state, payload) => {
    if (!isGenericListPaymentListTransaction(state.transaction)) step(state, payload);
  };

function setLastShare(state: LoadedScaffold, id: string | undefined) {
  state.lastShareId = id;
}

const steps = {
  Fractional: updateFractional,
  Currency: updateCurrency,
  Payer: updatePayer,
  Receiver: updateReceiver,
  Date: updateDate,
  Description: updateDescription,
  Category: updateCategory,
  Type: updateTransactionType,
  Error: setError,
  ZelvantoError: setZelvantoError,
  ActivateLastShare: setLastShare,
  SetExact: exceptForTransfers(setExact),
  IncrementShare: exceptForTransfers(incrementShare),
  DecrementShare: exceptForTransfers(decrementShare),
  Percent: exceptForTransfers(updateSharePercent),
  Reset: exceptForTransfers(reset),
  Mode: exceptForTransfers(updateTransactionMode),
  SplitTemplate: exceptForTransfers(splitTemplate),
  SetRecurringFrequency: exceptForTransfers(setRecurringFrequency),
  SetRecurringReminderOffset: exceptForTransfers(setRecurringReminderOffset),
};

type Steps = typeof steps;

export type TransactionAction =
  | { action: 'Init'; payload: InitialScaffold }
  | { action: 'ResetLastShare' }
  | { action: 'Saved' }
  | { [Name in keyof Steps]: { action: Name; payload: Parameters<Steps[Name]>[1] } }[keyof Steps];

export const TRAction = Object.fromEntries(
  ['Init', 'ResetLastShare', 'Saved', ...Object.keys(steps)].map((name) => [name, name]),
) as { [Name in TransactionAction['action']]: Name };

/** Not pure: leftover units go to random members, and recurrences read the clock. */
export function listTransactionReducer(
  state: ListTransactionScaffold,
  action: TransactionAction,
): ListTransactionScaffold {
  if (action.action === 'Init') return init(state, action.payload);
  if (!state.transaction) return state;
  if (action.action === 'Saved') return { ...state, isSaved: true };
  const next = produce(state as LoadedScaffold, (draft) => {
    if (action.action === 'ResetLastShare') setLastShare(draft, undefined);
    else (steps[action.action] as Step<typeof action.payload>)(draft, action.payload);
  });
  return next === state ? state : { ...next, isSaved: false };
}

/** Loads a transaction. One with unsaved changes only follows its list and what others change. */
function init(state: ListTransactionScaffold, initial: InitialScaffold) {
  const newest = produce(withMembers(load(initial), initial), followMembers);
  if (state.transaction?.id !== initial.transaction.id || state.isSaved) return newest;
  const before = withCurrency(withOthersChanges(state as LoadedScaffold, newest), initial);
  if (isEqual(before.members, initial.members)) return before;
  const after = withMembers(before, initial);
  const changed = xor(
    Object.keys(before.transaction.shares),
    Object.keys(after.transaction.shares),
  );
  if (changed.length === 0) return after;
  // Keeps the errors: the server may just have refused the transaction because of this change.
  return { ...produce(after, followMembers), errors: before.errors };
}

function withOthersChanges(state: LoadedScaffold, newest: LoadedScaffold): LoadedScaffold {
  if (!state.stored) return state;
  const changed = differences(state.stored, state.transaction);
  const transaction = mergeTransactions(state.transaction, changed, newest.transaction);
  // The currency and the kind of split belong to the amounts.
  const hasNewAmounts = transaction.shares === newest.transaction.shares;
  return hasNewAmounts
    ? { ...newest, transaction, errors: state.errors, isSaved: false }
    : { ...state, transaction, stored: newest.stored };
}

function withMembers(loaded: LoadedScaffold, { transaction, members }: InitialScaffold) {
  const shares = Object.fromEntries(
    members.map(({ id }) => [
      id,
      loaded.transaction.shares[id] ?? transaction.shares[id] ?? emptyShare(id),
    ]),
  );
  return { ...loaded, members, transaction: { ...loaded.transaction, shares } };
}

/** Somebody else may change the list's currency. Amounts that are entered keep theirs. */
function withCurrency(state: LoadedScaffold, { sourceCurrency, targetCurrency }: InitialScaffold) {
  if (state.targetCurrency === targetCurrency) return state;
  const isUntouched =
    state.sourceCurrency === state.targetCurrency &&
    [state.transaction, ...sharesOf(state)].every((record) => !record.source_amount);
  return { ...state, targetCurrency, ...(isUntouched && { sourceCurrency }) };
}

const load = (initial: InitialScaffold): LoadedScaffold => ({
  ...EMPTY_SCAFFOLD,
  ...initial,
  mode: sharesOf(initial).some(({ meta }) => meta.type === ShareType.Percent)
    ? TransactionMode.Percentage
    : TransactionMode.Shares,
  amountTouched: fractionalOf(initial.transaction) !== 0,
  isSaved: true,
  isExistingNegativeExpense:
    isGenericExpenseListTransaction(initial.transaction) && fractionalOf(initial.transaction) < 0,
});
