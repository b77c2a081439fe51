import { randomBytes as nodeRandomBytes, randomUUID } from 'node:crypto';

export const randomBytes = jest.fn((count: number) => new Uint8Array(nodeRandomBytes(count)));
export const random = jest.fn((): number => Math.random());
export const uuid = jest.fn((): string => randomUUID());
