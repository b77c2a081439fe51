import { round } from 'es-toolkit/math';
import { toPlainDigits } from '../calculator/digits';

// Percentages are stored as fractions of 1 with four decimals, and shown from 0 to 100 with two.

export const roundFraction = (fraction: number) => round(fraction, 4) + 0; // never -0

export const toPercentage = (fraction: number) => round(roundFraction(fraction) * 100, 2);

/** The text that a percent field starts with: empty for 0 and for anything out of range. */
export const convertNToPercentage = (fraction: number) =>
  fraction > 0 && fraction <= 1 ? String(toPercentage(fraction)) : '';

const PERCENTAGE = /^(100(\.\d{1,2})?|\d{0,2}(\.\d{0,2})?)$/;

/**
 * The text that a percent field shows after a change, or undefined to refuse the change. There is
 * no fraction for a text above 100.
 */
export function readPercentage(typed: string): { text: string; fraction?: number } | undefined {
  const text = toPlainDigits(typed).replace(',', '.');
  if (!PERCENTAGE.test(text)) return undefined;
  const percentage = Number(text) || 0;
  return percentage > 100 ? { text } : { text, fraction: roundFraction(percentage / 100) };
}
