import { waitFor } from '@testing-library/react-native';
import { updateBaseRates } from '@/state/slices/baseRates';
import type { AppStore } from '@/state/store';

/** Gives the app these exchange rates against the euro, once it has fetched the server's. */
export async function setRates(store: AppStore, rates: Record<string, string>) {
  await waitFor(() => expect(store.getState().baseRates.ids).not.toEqual([]));
  store.dispatch(
    updateBaseRates(
      Object.entries(rates).map(([currency, rate]) => ({ exchange_rate: { currency, rate } })),
    ),
  );
}
