type Subunits = { subunit_to_unit: number };

/** Converts minor units of one currency into minor units of another. */
export function exchangeFractional(
  fractional: number,
  source: Subunits,
  target: Subunits,
  rate: number,
) {
  // Keep this order of operations: another order rounds some amounts differently.
  const exchanged = (fractional / source.subunit_to_unit) * rate * target.subunit_to_unit;
  return Math.round(exchanged) + 0; // never -0
}
