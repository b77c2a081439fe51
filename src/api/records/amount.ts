import { id, integer, record, type TypeOf } from '../shape';

/** Money in the minor units of a currency: `{fractional: 1250, currency: 'EUR'}` is 12.50 euros. */
export type Amount = TypeOf<typeof amountShape>;
export const amountShape = record({ fractional: integer, currency: id });
