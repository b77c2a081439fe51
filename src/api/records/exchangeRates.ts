/** All rates are against one base: from A to B it is the rate of B divided by the rate of A. */
export type ExchangeRateContainer = {
  exchange_rate: { rate: string; currency: string };
};
