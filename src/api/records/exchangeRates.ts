import { decimal, id, record, type TypeOf } from '../shape';

/** All rates share one base currency: the rate from A to B is B's rate divided by A's. */
export type ExchangeRateContainer = TypeOf<typeof exchangeRateContainerShape>;
export const exchangeRateContainerShape = record({
  exchange_rate: record({ rate: decimal, currency: id }),
});
