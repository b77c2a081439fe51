import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { PayableItemContainer } from '@/api/records/payables';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

/** Unwraps the record from a container of any payable type. */
export function getPayableItem(container: PayableItemContainer) {
  if ('list_payment' in container) return container.list_payment;
  if ('commitment' in container) return container.commitment;
  if ('payment_request' in container) return container.payment_request;
  if ('direct_payable' in container) return container.direct_payable;
  if ('single_payment_request' in container) return container.single_payment_request;
  return container.single_payable;
}

const table = entityTable<PayableItemContainer>(
  (container) => getPayableItem(container).id,
  (a, b) => getPayableItem(b).created_at - getPayableItem(a).created_at,
);

/** A single payable may embed its request, which is then stored as a payable of its own. */
function embeddedRequest(container: PayableItemContainer): PayableItemContainer[] {
  if (!('single_payable' in container)) return [];
  const { single_payment_request } = container.single_payable;
  const permissions = container.permissions?.single_payment_request?.permissions;
  if (!single_payment_request) return [];
  return [{ single_payment_request, ...(permissions && { permissions }) }];
}

const payableItems = createSlice({
  name: 'payableItems',
  initialState: table.empty,
  reducers: {
    addOrUpdatePayableItem: (state, { payload }: PayloadAction<PayableItemContainer>) =>
      table.upsert(state, [...embeddedRequest(payload), payload]),
    addOrUpdatePayableItems: (state, { payload }: PayloadAction<PayableItemContainer[]>) =>
      table.upsert(state, [...payload, ...payload.flatMap(embeddedRequest)]),
    deletePayableItems: (state, { payload }: PayloadAction<string[]>) =>
      table.remove(state, payload),
    resetPayableItems: () => table.empty,
  },
});

export const payableItemsReducer = payableItems.reducer;
export const {
  addOrUpdatePayableItem,
  addOrUpdatePayableItems,
  deletePayableItems,
  resetPayableItems,
} = payableItems.actions;

export const getPayableItemByIdSelector = (state: RootState, id: string) =>
  table.find(state.payableItems, id);
