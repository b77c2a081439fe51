import { randomUUID } from 'expo-crypto';

/** From 0 up to, but not including, 1. Not for secrets. */
export const random = (): number => Math.random();

export const uuid = (): string => randomUUID();
