import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { PaymentItem } from '@/api/records/payables';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

const table = entityTable<PaymentItem>(({ payment }) => payment.id);

const paymentItems = createSlice({
  name: 'paymentItems',
  initialState: table.empty,
  reducers: {
    addOrUpdatePaymentItem: (state, { payload }: PayloadAction<PaymentItem>) =>
      table.upsert(state, [payload]),
    resetPaymentItems: () => table.empty,
  },
});

export const paymentItemsReducer = paymentItems.reducer;
export const { addOrUpdatePaymentItem, resetPaymentItems } = paymentItems.actions;

export const selectPaymentItemById = (state: RootState, id: string) =>
  table.find(state.paymentItems, id);
