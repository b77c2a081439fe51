import { sum, sumBy } from 'es-toolkit/math';
import { roundFraction } from '@/money/split/percentages';
import { shuffle } from '@/money/split/shuffle';
import {
  type Amounts,
  fractionOf,
  roundAmount,
  sortPrioritizePayerIdDistribution,
  sortUnorderedShares,
  type Weight,
} from './weights';

type Split = {
  total: number;
  /** The exact amounts, which are taken out of the total first. */
  exact: number[];
  weights: Weight[];
  payerId: string;
};

/** Divides what the exact amounts leave by parts. Leftover units go to random members. */
export function distributeRemainderForFactor({ total, exact, weights, payerId }: Split): Amounts {
  const rest = total - sum(exact);
  const parts = sumBy(weights, ({ multiplier }) => multiplier);
  const amounts = amountsOf(weights, (multiplier) => (parts > 0 ? (multiplier * rest) / parts : 0));
  const remainder = rest - sum(Object.values(amounts));
  const order = shuffle(weights).sort(sortPrioritizePayerIdDistribution(payerId, remainder));
  return spreadRemainder(amounts, remainder, order);
}

/** Takes percentages of the total. The amounts add up only if the percentages make 100%. */
export function distributeRemainderForPercent({ total, exact, weights, payerId }: Split): Amounts {
  const amounts = amountsOf(weights, (multiplier) => multiplier * total);
  const covered =
    sumBy(exact, (amount) => fractionOf(amount, total)) +
    sumBy(weights, ({ multiplier }) => multiplier);
  if (roundFraction(covered) !== 1) return amounts;

  const remainder = total - sum(exact) - sum(Object.values(amounts));
  const order = [...weights].sort(sortUnorderedShares(remainder, payerId));
  return spreadRemainder(amounts, remainder, order);
}

const amountsOf = (weights: Weight[], amountOf: (multiplier: number) => number): Amounts =>
  Object.fromEntries(weights.map(({ id, multiplier }) => [id, roundAmount(amountOf(multiplier))]));

/**
 * Adds the remainder to the amounts in even steps, in the given order. A negative step can
 * overshoot; the next pass gives the excess back from the front.
 */
export function spreadRemainder(amounts: Amounts, remainder: number, order: Weight[]): Amounts {
  // A member with 0 parts or 0% doesn't take part, not even with one unit.
  const receivers = order.filter(({ multiplier }) => multiplier > 0);
  const spread = { ...amounts };
  let left = remainder;
  while (left !== 0 && receivers.length > 0) {
    const step = Math.floor(left / receivers.length) || 1;
    for (const { id } of receivers) {
      if (left === 0) break;
      spread[id] = (spread[id] ?? 0) + step;
      left -= step;
    }
  }
  return spread;
}
