import { createSlice, isAnyOf, type PayloadAction } from '@reduxjs/toolkit';
import type { ListSettlement } from '@/api/records/balances';
import type { PagedAnswer } from '@/api/records/paged';
import type { PayableItemContainer } from '@/api/records/payables';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';
import { addOrUpdatePayableItem, addOrUpdatePayableItems } from './payableItems';

const table = entityTable<ListSettlement>(
  ({ settle }) => settle.id,
  (a, b) => b.settle.created_at - a.settle.created_at,
);

/** A commitment is a payable too. The settlement's copy is renewed with it, unless that is newer. */
function withCommitment(state: typeof table.empty, payable: PayableItemContainer) {
  if (!('commitment' in payable)) return state;
  const { id, updated_at, settle } = payable.commitment;
  return table.update(state, settle?.settle.id ?? '', (stored) => ({
    settle: {
      ...stored.settle,
      commitments: stored.settle.commitments.map((own) =>
        own.commitment.id === id && own.commitment.updated_at <= updated_at ? payable : own,
      ),
    },
  }));
}

const listSettlements = createSlice({
  name: 'listSettlements',
  initialState: table.empty,
  reducers: {
    addOrUpdateListSettlements: (state, { payload }: PayloadAction<PagedAnswer<ListSettlement>>) =>
      table.upsert(state, payload.data),
    updateOrAddListSettlement: (state, { payload }: PayloadAction<ListSettlement>) =>
      table.upsert(state, [payload]),
    resetListSettlements: () => table.empty,
  },
  extraReducers: (builder) =>
    builder.addMatcher(
      isAnyOf(addOrUpdatePayableItem, addOrUpdatePayableItems),
      (state, { payload }) => [payload].flat().reduce<typeof table.empty>(withCommitment, state),
    ),
});

export const listSettlementsReducer = listSettlements.reducer;
export const { addOrUpdateListSettlements, updateOrAddListSettlement, resetListSettlements } =
  listSettlements.actions;

/** The settlements of all lists, newest first. */
export const selectAllListSettlements = (state: RootState) => table.all(state.listSettlements);
export const selectListSettlementsById = (state: RootState, settleId: string) =>
  table.find(state.listSettlements, settleId);
