import type { GenericListMember } from '@/state/transactions/genericListTransaction';
import {
  listTransactionReducer,
  type TransactionAction,
} from '@/transactions/editor/state/listTransactionReducer';
import {
  EMPTY_SCAFFOLD,
  type InitialScaffold,
  initialScaffold,
  type ListTransactionScaffold,
  type LoadedScaffold,
} from '@/transactions/editor/state/scaffold';

const avatar = { image: null, initials: null, user_id: null };

const makeMembers = (ids: Iterable<string>): GenericListMember[] =>
  [...ids].map((id) => ({ id, nickname: id, avatar }));

/** A new expense, by default in euros. The first member is the payer. */
export const makeInitial = (
  memberIds: Iterable<string> = 'ABC',
  currency = 'EUR',
  listCurrency = 'EUR',
) =>
  initialScaffold(
    'dinner',
    { id: 'trip', currency: listCurrency },
    makeMembers(memberIds),
    currency,
  ) as InitialScaffold;

export const apply = (state: ListTransactionScaffold, ...actions: TransactionAction[]) =>
  actions.reduce(listTransactionReducer, state) as LoadedScaffold;

export const load = (payload = makeInitial()) => apply(EMPTY_SCAFFOLD, { action: 'Init', payload });

// The actions of the editor's controls, in few words.

export const total = (payload?: number): TransactionAction => ({ action: 'Fractional', payload });
export const part = (payload: string): TransactionAction => ({ action: 'IncrementShare', payload });
export const exact = (id: string, fractional?: number): TransactionAction => ({
  action: 'SetExact',
  payload: { id, fractional },
});
export const percent = (id: string, multiplier: number): TransactionAction => ({
  action: 'Percent',
  payload: { id, multiplier },
});
export const equally: TransactionAction = { action: 'Reset', payload: 1 };
export const byParts: TransactionAction = { action: 'Mode', payload: 0 };
export const byPercentages: TransactionAction = { action: 'Mode', payload: 1 };
export const inCurrency = (payload: string): TransactionAction => ({ action: 'Currency', payload });
