import type { ExchangeRateContainer } from '../records/exchangeRates';
import { handleGet } from './requests';

export const getExchangeRatesApi = () =>
  handleGet<{ data: ExchangeRateContainer[] }>('/exchange_rates');
