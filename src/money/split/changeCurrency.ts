import { maxBy } from 'es-toolkit/array';
import { sumBy } from 'es-toolkit/math';
import { findByIsoOrDefault, smallestStep } from '../currencies/currency';

export type OpenAmount = { fractional: number | null; currency: string };

/** Amounts by member id, and the total. */
export type Amounts = { total?: OpenAmount; [id: string]: OpenAmount | undefined };

/**
 * Gives a total and its shares another currency, with the same numbers: 10 yen become 10 euros.
 * Shares that added up still do: what rounding leaves goes to the largest one. `typed` keeps the
 * amounts as they were typed, so that 12.50 euros come back after a currency without decimals.
 */
export function changeCurrency(amounts: Amounts, currency: string, typed: Amounts) {
  const { total, ...rest } = amounts;
  const shares = Object.values(rest);
  const remainder = () => fractionalOf(total) - sumBy(shares, fractionalOf);
  const addedUp = remainder() === 0;

  for (const [id, amount] of Object.entries(amounts)) {
    if (!amount) continue;
    const before = typed[id];
    const isUnchanged = before && sameNumber(before, amount.currency) === amount.fractional;
    const source = isUnchanged ? before : { ...amount };
    typed[id] = source;
    amount.fractional = sameNumber(source, currency);
    amount.currency = currency;
  }

  const largest = maxBy(shares, (share) => Math.abs(fractionalOf(share)));
  if (addedUp && largest?.fractional) largest.fractional += remainder();
}

const fractionalOf = (amount?: OpenAmount) => amount?.fractional ?? 0;

function sameNumber({ fractional, currency }: OpenAmount, targetCurrency: string) {
  if (fractional === null) return null;
  const target = findByIsoOrDefault(targetCurrency);
  const step = smallestStep(target);
  const units = fractional / findByIsoOrDefault(currency).subunit_to_unit;
  return Math.round((units * target.subunit_to_unit) / step) * step + 0; // never -0
}
