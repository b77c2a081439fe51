/** Money in the minor units of a currency: `{fractional: 1250, currency: 'EUR'}` is 12.50 euros. */
export type Amount = {
  fractional: number;
  currency: string;
};
