import { randomUUID } from 'node:crypto';

export const random = jest.fn((): number => Math.random());
export const uuid = jest.fn((): string => randomUUID());
