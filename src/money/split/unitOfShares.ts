import { smallestStep } from '../currencies/currency';
import type { Currency } from '../currencies/table';

/**
 * What these amounts are divided into, in minor units: whole rupiah if all of them are whole. Nobody
 * could pay a share of 16,666.67 rupiah, because amounts in rupiah are shown and entered whole.
 */
export function unitOfShares(currency: Currency, amounts: number[]) {
  const step = smallestStep(currency);
  return amounts.every((amount) => amount % step === 0) ? step : 1;
}
