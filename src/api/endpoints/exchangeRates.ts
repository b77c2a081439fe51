import { exchangeRateContainerShape } from '../records/exchangeRates';
import { collectionOf } from '../records/paged';
import { handledByCaller, handleGet } from './requests';

export const getExchangeRatesApi = () =>
  handleGet(collectionOf(exchangeRateContainerShape), '/exchange_rates', handledByCaller);
