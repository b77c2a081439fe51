/**
 * Whether amounts are typed on a number pad. Many have only one sign, whatever the country, so
 * there it is always the decimal one.
 */
export type HasNumberPad = () => boolean;

export const hasNumberPad: HasNumberPad = () => matchMedia('(pointer: coarse)').matches;
