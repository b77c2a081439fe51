import { maxBy } from 'es-toolkit/array';
import { sumBy } from 'es-toolkit/math';
import { findByIsoOrDefault, sameNumberIn } from '../currencies/currency';

export type OpenAmount = { fractional: number | null; currency: string };

const fractionalOf = (amount?: OpenAmount) => amount?.fractional ?? 0;

/**
 * Gives a total and its shares another currency, with the same numbers: 10 yen become 10 euros.
 * Shares that added up still do: what rounding leaves goes to the largest one.
 */
export function changeCurrency(
  total: OpenAmount | undefined,
  shares: OpenAmount[],
  currency: string,
) {
  const target = findByIsoOrDefault(currency);
  const rest = () => fractionalOf(total) - sumBy(shares, fractionalOf);
  const addedUp = rest() === 0;

  for (const amount of total ? [total, ...shares] : shares) {
    if (amount.fractional !== null) {
      const source = findByIsoOrDefault(amount.currency);
      amount.fractional = sameNumberIn(target, amount.fractional, source);
    }
    amount.currency = currency;
  }

  const largest = maxBy(shares, (share) => Math.abs(fractionalOf(share)));
  if (addedUp && largest?.fractional) largest.fractional += rest();
}
