/** Divides an amount by weight. Rounding the running total makes the parts add up to it. */
export function divide(amount: number, weights: number[]) {
  const sum = weights.reduce((total, weight) => total + weight, 0);
  let weighed = 0;
  let given = 0;
  return weights.map((weight) => {
    weighed += weight;
    const part = Math.round((weighed / sum) * amount) - given;
    given += part;
    return part;
  });
}
