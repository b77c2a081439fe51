import { getRandomValues } from 'expo-crypto';

/** From 0 up to, but not including, 1. Not for secrets. */
export const random = (): number => Math.random();

/** A random UUID. Not from `randomUUID`, which browsers offer only over https and on localhost. */
export function uuid(): string {
  const bytes = Array.from(getRandomValues(new Uint8Array(16)));
  const digits = bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('');
  // The 4 is the version, the 8 the variant.
  return digits.replace(/(.{8})(.{4}).(.{3}).(.{3})(.{12})/, '$1-$2-4$3-8$4-$5');
}
