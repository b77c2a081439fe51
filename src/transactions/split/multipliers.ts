import { roundFraction } from '@/money/split/percentages';
import { sortUnorderedShares, type Weight } from './weights';

/** 100% in steps of 0.01%. */
const WHOLE = 10_000;

/**
 * Adjusts the candidates' percentages until all shares together make 100%, or until no candidate
 * can move further. `sum` is the current sum of all shares' percentages.
 */
export function distributePercentRemainder(
  sum: number,
  candidates: Weight[],
  payerId: string,
): Weight[] {
  if (sum <= 0) return candidates;
  let left = Math.round((1 - sum) * WHOLE);
  const order = candidates
    .map((weight) => ({ ...weight }))
    .sort(sortUnorderedShares(left, payerId));

  let leftBefore = 0;
  while (left !== 0 && left !== leftBefore) {
    leftBefore = left;
    for (const weight of order) {
      const step = Math.round(left / order.length) || Math.sign(left);
      const multiplier = roundFraction(weight.multiplier + step / WHOLE);
      if (multiplier < 0 || multiplier > 1) continue;
      weight.multiplier = multiplier;
      left -= step;
    }
  }
  return order;
}

const gcd = (a: number, b: number): number => (b === 0 ? Math.abs(a) : gcd(b, a % b));

/** How many whole percents make one part when these percentages become parts: 25 for 50/25/25. */
export const percentsPerPart = (fractions: number[]) =>
  fractions.map((fraction) => Math.round(fraction * 100)).reduce(gcd, 0) || 1;
