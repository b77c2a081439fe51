import { type Shape, Unreadable } from '@/api/shape';
import { watchCrashReports } from './watchCrashReports';

/** Stands in a path for every entry of an array. */
const EACH = '*';

const isNested = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Every path in a value with what is there, a record before its fields. */
function fieldsOf(value: unknown, parent: string[] = []): [path: string[], field: unknown][] {
  if (!isNested(value)) return [];
  return Object.entries(value).flatMap(([name, field]) => {
    const path = [...parent, Array.isArray(value) ? EACH : name];
    return [[path, field], ...fieldsOf(field, path)];
  });
}

function replace(value: unknown, [name, ...rest]: string[], odd: unknown): unknown {
  if (name === undefined) return odd;
  if (Array.isArray(value)) return value.map((entry) => replace(entry, rest, odd));
  if (!isNested(value) || !(name in value)) return value;
  return { ...value, [name]: replace(value[name], rest, odd) };
}

/** Whether the shape reads the answer without leaving out a record. */
function accepts(shape: Shape<unknown>, answer: unknown) {
  const reports = watchCrashReports();
  return !(shape(answer) instanceof Unreadable) && reports().length === 0;
}

export type FieldFilter = (name: string, field: unknown) => boolean;

/**
 * The worst answer that a shape still accepts whole: each chosen field is of another type, or
 * else missing, unless that would cost a record.
 */
export function withOddFields(answer: unknown, shape: Shape<unknown>, isChosen: FieldFilter) {
  const chosen = fieldsOf(answer).filter(([path, field]) => isChosen(path.at(-1) ?? '', field));
  let worst = answer;
  for (const path of new Map(chosen.map(([path]) => [path.join(), path])).values()) {
    const copies = [{ odd: true }, undefined].map((odd) => replace(worst, path, odd));
    worst = copies.find((copy) => accepts(shape, copy)) ?? worst;
  }
  return worst;
}
