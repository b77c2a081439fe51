/** An exact number: doubles would turn 1.15 × 1.1 into 1.2649…, a cent too little. */
export type Fraction = readonly [top: bigint, bottom: bigint];

/** Zeros may be missing on both sides of the point: "." is 0. */
const NUMBER = String.raw`-?(?=[\d.])\d*(?:\.\d*)?`;
const FORMULA = new RegExp(`^${NUMBER}(?:[-+*/]${NUMBER})*$`);
const STEP = new RegExp(`([-+*/]?)(${NUMBER})`, 'g');

/** The value of a formula like "12.5+3*-2", or undefined if it is incomplete. */
export function evaluate(formula: string): Fraction | undefined {
  if (!FORMULA.test(formula)) return undefined;

  let sum: Fraction = [0n, 1n];
  let product: Fraction = [0n, 1n];
  for (const [, operator, digits = ''] of formula.matchAll(STEP)) {
    const [top, bottom] = parse(digits);
    if (operator === '*') {
      product = [product[0] * top, product[1] * bottom];
    } else if (operator === '/') {
      product = [product[0] * bottom, product[1] * top];
    } else {
      sum = add(sum, product);
      product = [operator === '-' ? -top : top, bottom];
    }
  }
  return add(sum, product);
}

/** Rounds to the nearest integer, halves away from zero. Undefined after a division by zero. */
export function round([top, bottom]: Fraction): bigint | undefined {
  if (bottom === 0n) return undefined;
  const halves = (top * 2n) / bottom;
  return (halves + (halves < 0n ? -1n : 1n)) / 2n;
}

export const times = ([top, bottom]: Fraction, factor: number): Fraction => [
  top * BigInt(factor),
  bottom,
];

function parse(digits: string): Fraction {
  const [whole, decimals = ''] = digits.split('.');
  // With one more 0, "." has a digit too.
  return [BigInt(`${whole}${decimals}0`), BigInt(`10${'0'.repeat(decimals.length)}`)];
}

const add = ([a, b]: Fraction, [c, d]: Fraction): Fraction => [a * d + c * b, b * d];
