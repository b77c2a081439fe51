/** All rates share one base currency: the rate from A to B is B's rate divided by A's. */
export type ExchangeRateContainer = {
  exchange_rate: { rate: string; currency: string };
};
