import { roundFraction } from '@/money/split/percentages';

/** A member's number of parts, or their percentage as a fraction of 1. */
export type Weight = { id: string; multiplier: number };

/** Minor units by member id. */
export type Amounts = Record<string, number>;

export const roundAmount = (amount: number) => Math.round(amount) + 0; // never -0

/** The fraction of the total that an amount makes up; 0 unless the total is positive. */
export const fractionOf = (amount: number, total: number) =>
  total > 0 ? roundFraction(amount / total) : 0;

/** Rounding favours the payer: last to get an extra unit, first to lose one. */
export const sortPrioritizePayerIdDistribution =
  (payerId: string, remainder: number) => (a: Weight, b: Weight) =>
    (Number(a.id === payerId) - Number(b.id === payerId)) * (remainder > 0 ? 1 : -1);

/** After the payer's rule: extra units go to the largest percentages, losses to the smallest. */
export const sortUnorderedShares = (remainder: number, payerId: string) => (a: Weight, b: Weight) =>
  sortPrioritizePayerIdDistribution(payerId, remainder)(a, b) ||
  (remainder > 0 ? b.multiplier - a.multiplier : a.multiplier - b.multiplier);
