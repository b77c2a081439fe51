import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ExchangeRateContainer } from '@/api/records/exchangeRates';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

/** A currency's rate against the server's base currency; `updated_at` is in milliseconds. */
type BaseRate = {
  exchange_rate: ExchangeRateContainer['exchange_rate'] & { updated_at: number };
};

const table = entityTable<BaseRate>(({ exchange_rate }) => exchange_rate.currency);

const baseRates = createSlice({
  name: 'baseRates',
  initialState: table.empty,
  reducers: {
    updateBaseRates(state, { payload }: PayloadAction<ExchangeRateContainer[]>) {
      const updated_at = Date.now();
      return table.upsert(
        state,
        payload.map(({ exchange_rate: { rate, currency } }) => ({
          exchange_rate: { rate, currency, updated_at },
        })),
      );
    },
  },
});

export const baseRatesReducer = baseRates.reducer;
export const { updateBaseRates } = baseRates.actions;

export const selectBaseRateByCurrency = (state: RootState, iso: string) =>
  table.find(state.baseRates, iso);
