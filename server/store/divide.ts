import { sum } from 'es-toolkit/math';

/** Divides an amount by weights. Rounding the running total makes the parts add up exactly. */
export function divide(amount: number, weights: number[]) {
  const total = sum(weights);
  let weighed = 0;
  let given = 0;
  return weights.map((weight) => {
    weighed += weight;
    const part = Math.round((weighed / total) * amount) - given;
    given += part;
    return part;
  });
}
