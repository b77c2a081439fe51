import { isRefusal, ZelvantoError } from '@/api/errors';
import { exchangeFractional } from '@/api/exchangeFractional';
import { DEFAULT_CURRENCY } from '@/api/limits';
import type { Amount } from '@/api/records/amount';
import { reportUnexpected } from '@/api/reportUnexpected';
import { findByIso } from '@/money/currencies/currency';
import { ageOf } from '@/platform/device/ageOf';
import { selectBaseRateByCurrency, updateBaseRates } from '@/state/slices/baseRates';
import { selectList } from '@/state/slices/lists';
import { fetchChanges } from '@/state/sync/fetchAndStore';
import { isOnListThunk } from '@/state/sync/recordThunks';
import type {
  QueuedExpense,
  QueuedIncome,
  QueuedListPayment,
} from '@/state/transactions/queueEntries';
import type { AppThunk, RootState } from '@/state/types';

const FRESH_MS = 60 * 60 * 1000;
const NO_RATE = -1;

const baseRatesUpdatedAt = (state: RootState, iso: string) =>
  selectBaseRateByCurrency(state, iso)?.exchange_rate.updated_at;

const baseRate = (state: RootState, iso: string) =>
  Number(selectBaseRateByCurrency(state, iso)?.exchange_rate.rate ?? 0);

/** The value of one unit of the source currency in the target currency; -1 if unknown. */
export function exchangeRateSelector(state: RootState, source: string, target: string) {
  if (source === target) return 1;
  const [sourceRate, targetRate] = [baseRate(state, source), baseRate(state, target)];
  return sourceRate > 0 && targetRate > 0 ? targetRate / sourceRate : NO_RATE;
}

const refreshRates: AppThunk = async (dispatch, getState, { getExchangeRatesApi }) => {
  const answer = await dispatch(
    fetchChanges(
      () => getExchangeRatesApi(),
      ({ baseRates }) => baseRates.ids.length > 0,
    ),
  );
  // After a 304 the stored rates are written again, which caches them for another hour.
  dispatch(updateBaseRates(answer?.data ?? Object.values(getState().baseRates.entities)));
};

/**
 * Fetches the rates if they are stale; after a failure the stored ones stay. Called ahead too, because
 * an amount in a foreign currency can't be saved offline without them.
 */
export const refreshStaleRatesThunk = (): AppThunk => async (dispatch, getState) => {
  const updatedAt = baseRatesUpdatedAt(getState(), DEFAULT_CURRENCY) ?? 0;
  if (ageOf(updatedAt) > FRESH_MS) await dispatch(refreshRates).catch(reportUnexpected);
};

export const getExchangeRateThunk =
  (source: string, target: string): AppThunk<Promise<number>> =>
  async (dispatch, getState) => {
    if (source !== target) await dispatch(refreshStaleRatesThunk());
    return exchangeRateSelector(getState(), source, target);
  };

/** Takes a stored rate of any age, because on a slow line the latest ones can take 20 seconds. */
export const getStoredExchangeRateThunk =
  (source: string, target: string): AppThunk<Promise<number>> =>
  async (dispatch, getState) => {
    const stored = exchangeRateSelector(getState(), source, target);
    return stored === NO_RATE ? dispatch(getExchangeRateThunk(source, target)) : stored;
  };

/**
 * To be called after a refusal. Resolves to the list's new currency if somebody has changed it since
 * the list was fetched, so that the transaction can be sent again in that; otherwise rejects with
 * the refusal.
 */
export const findNewCurrencyThunk =
  (listId: string, earlier: string, refusal: unknown): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    if (!(refusal instanceof ZelvantoError && isRefusal(refusal)) || refusal.errors.id) {
      throw refusal;
    }
    await dispatch(isOnListThunk(listId));
    const { currency } = selectList(getState(), listId)?.list ?? {};
    if (!currency || currency === earlier) throw refusal;
    return currency;
  };

/**
 * Converts a queued transaction to the currency that its list has now, at the current exchange rate;
 * false if no rate is known.
 */
export const updateExchangeRateForQueuePayload =
  <Item extends QueuedExpense | QueuedIncome | QueuedListPayment>(
    listId: string,
    item: Item,
  ): AppThunk<Promise<Item | false>> =>
  async (dispatch, getState) => {
    const source = findByIso(item.source_amount.currency);
    const list = selectList(getState(), listId)?.list;
    const target = findByIso(list?.currency ?? item.amount.currency);
    if (!source || !target) return false;
    const rate = await dispatch(getExchangeRateThunk(source.iso_code, target.iso_code));
    if (rate < 0) return false;

    const exchange = (entered: Amount): Amount => ({
      fractional: exchangeFractional(entered.fractional, source, target, rate),
      currency: target.iso_code,
    });
    return {
      ...item,
      amount: exchange(item.source_amount),
      exchange_rate: rate,
      ...('shares_attributes' in item && {
        shares_attributes: item.shares_attributes.map((share) => ({
          ...share,
          amount: exchange(share.source_amount ?? share.amount),
        })),
      }),
    };
  };
