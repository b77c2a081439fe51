import { sumBy } from 'es-toolkit/math';
import { ShareType } from '@/api/entities/enumerations';
import { roundFraction } from '@/money/split/percentages';
import { fractionalOf } from '@/state/transactions/shares';
import { fractionOf } from '../../split/weights';
import { type ListTransactionScaffold, sharesOf, sharesOfType } from './scaffold';

/**
 * The sum of the shares. Typed ones that exceed the total count alone: the others then make up for
 * them by going below zero.
 */
export function sumOfShares(scaffold: ListTransactionScaffold) {
  const total = fractionalOf(scaffold.transaction);
  const typed = sumBy(sharesOfType(scaffold, ShareType.Exact), fractionalOf);
  return total > 0 && typed > total ? typed : sumBy(sharesOf(scaffold), fractionalOf);
}

/** The part of a positive total that no share covers yet. Negative when the shares exceed it. */
export function remainingAmount(scaffold: ListTransactionScaffold) {
  const total = fractionalOf(scaffold.transaction);
  return total > 0 ? total - sumOfShares(scaffold) : 0;
}

/** What the percentages and the exact amounts leave of 100%. */
export function remainingFraction(scaffold: ListTransactionScaffold) {
  const total = fractionalOf(scaffold.transaction);
  if (total <= 0) return 0;
  const exact = sumBy(sharesOfType(scaffold, ShareType.Exact), fractionalOf);
  const percent = sumBy(sharesOfType(scaffold, ShareType.Percent), ({ meta }) => meta.multiplier);
  return roundFraction(1 - fractionOf(exact, total) - percent);
}
