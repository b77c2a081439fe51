import { id, integer, record, type TypeOf } from '../shape';

/** Money in the minor units of a currency: `{fractional: 1250, currency: 'EUR'}` is 12.50 euros. */
export type Amount = TypeOf<typeof amountShape>;
export const amountShape = record({ fractional: integer, currency: id });

/**
 * A record with a `source_amount`, the amount in the currency in which it was entered. The server may leave
 * it out if nothing was converted.
 */
export const enteredRecord: typeof record = (fields) => {
  const shape = record(fields);
  return (value) => {
    const { amount, source_amount } = Object(value);
    if (!amount || source_amount) return shape(value);
    return shape({ ...Object(value), source_amount: amount, exchange_rate: '1' });
  };
};
