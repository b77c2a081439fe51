import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ListSettlement } from '@/api/records/balances';
import type { PagedAnswer } from '@/api/records/paged';
import type { CommitmentPayableItemContainer } from '@/api/records/payables';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

const table = entityTable<ListSettlement>(
  ({ settle }) => settle.id,
  (a, b) => b.settle.created_at - a.settle.created_at,
);

const listSettlements = createSlice({
  name: 'listSettlements',
  initialState: table.empty,
  reducers: {
    addOrUpdateListSettlements: (state, { payload }: PayloadAction<PagedAnswer<ListSettlement>>) =>
      table.upsert(state, payload.data),
    updateOrAddListSettlement: (state, { payload }: PayloadAction<ListSettlement>) =>
      table.upsert(state, [payload]),
    updateListSettlementCommitment: (
      state,
      { payload }: PayloadAction<CommitmentPayableItemContainer>,
    ) =>
      table.update(state, payload.commitment.settle?.settle.id ?? '', ({ settle }) => ({
        settle: {
          ...settle,
          commitments: settle.commitments.map((stored) =>
            stored.commitment.id === payload.commitment.id ? payload : stored,
          ),
        },
      })),
    resetListSettlements: () => table.empty,
  },
});

export const listSettlementsReducer = listSettlements.reducer;
export const {
  addOrUpdateListSettlements,
  updateOrAddListSettlement,
  updateListSettlementCommitment,
  resetListSettlements,
} = listSettlements.actions;

/** The settlements of all lists, newest first. */
export const selectAllListSettlements = (state: RootState) => table.all(state.listSettlements);
export const selectListSettlementsById = (state: RootState, settleId: string) =>
  table.find(state.listSettlements, settleId);
