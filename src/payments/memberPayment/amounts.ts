import { exchangeFractional } from '@/api/exchangeFractional';
import type { Currency } from '@/money/currencies/table';

/** From the form's currency to the list's. The rate is negative while it is unknown. */
type Conversion = { source: Currency; target: Currency; rate: number };

/** A suggested amount in the list's currency, converted into the form's. */
export function toFormCurrency(fractional: number, { source, target, rate }: Conversion) {
  if (rate < 0) return undefined;
  return Math.round((fractional / target.subunit_to_unit / rate) * source.subunit_to_unit);
}

/** By how much the entered amount would change both balances; zero while the rate is unknown. */
export const balanceChangeOf = (fractional: number, { source, target, rate }: Conversion) =>
  rate < 0 ? 0 : Math.abs(exchangeFractional(fractional, source, target, rate));
