import { createSelector } from '@reduxjs/toolkit';
import { isEqual } from 'es-toolkit/predicate';
import { EMPTY_OBJECT } from '@/state/emptyValues';
import { findByIso } from '../currencies/currency';
import type { ShareReducerState } from './shareReducer';

type Shares = NonNullable<ShareReducerState['shares']>;
type Members = NonNullable<ShareReducerState['members']>;

export const getAmountSelector = (state: ShareReducerState) => state.amount;
export const getCurrencySelector = (state: ShareReducerState) => state.amount.currency;
export const getMetadataSelector = (state: ShareReducerState) => state.metadata;
export const getSharesSelector = (state: ShareReducerState): Shares => state.shares ?? EMPTY_OBJECT;
export const getMembersSelector = (state: ShareReducerState): Members =>
  state.members ?? EMPTY_OBJECT;
export const getLocalCurrencySelector = (state: ShareReducerState) =>
  findByIso(state.amount.currency);

export const getMemberIdsSelector = createSelector([getMembersSelector], Object.keys, {
  memoizeOptions: { resultEqualityCheck: isEqual },
});

export const getShareByMemberIdSelector = (state: ShareReducerState, id: string) =>
  state.shares?.[id];
export const getMemberByMemberIdSelector = (state: ShareReducerState, id: string) =>
  state.members?.[id];
