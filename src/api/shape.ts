import { mapValues } from 'es-toolkit/object';
import { ErrorLogger } from '@/platform/services/crashReports';

/**
 * Reads a value that came from outside. Fields that a shape doesn't name are kept, and a value in
 * which nothing had to be replaced is returned as it is, without a copy.
 */
export type Shape<Value> = (value: unknown) => Value | Unreadable;

/** The type that a shape guarantees. */
export type TypeOf<S> = S extends Shape<infer Value> ? Value : never;

/** What a shape returns for a value that it can't use. Not thrown, which would be slow. */
export class Unreadable {
  constructor(private readonly path: readonly string[] = []) {}

  get depth() {
    return this.path.length;
  }

  inside(field: string) {
    return new Unreadable([field, ...this.path]);
  }

  /** Names the field but not its value, which may be personal. */
  report(what: string) {
    ErrorLogger.captureException(new TypeError(`Unreadable ${what}: ${this.path.join('.')}`));
  }
}

export const UNREADABLE = new Unreadable();

// Essential values: without them the record around them is unreadable.

export const when =
  <Value>(fits: (value: unknown) => boolean): Shape<Value> =>
  (value) =>
    fits(value) ? (value as Value) : UNREADABLE;

export const text = when<string>((value) => typeof value === 'string');
export const id = when<string>((value) => typeof value === 'string' && value !== '');
export const number = when<number>(Number.isFinite);
export const integer = when<number>(Number.isSafeInteger);
export const boolean = when<boolean>((value) => typeof value === 'boolean');

export const matching = (pattern: RegExp) =>
  when<string>((value) => typeof value === 'string' && pattern.test(value));

const decimalText = matching(/^\d+(\.\d+)?(e[-+]?\d+)?$/i);

/** A number as text, such as an exchange rate. The server may also send it as a number. */
export const decimal: Shape<string> = (value) =>
  decimalText(typeof value === 'number' ? String(value) : value);

/** A calendar date, "yyyy-mm-dd". */
export const day = matching(/^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])/);

/** Any text passes: the server may add values, which then match none of the known ones. */
export const enumeration = <Known extends string>() => text as Shape<Known>;

/** May be missing or null, but a value that is there has to fit. */
export const optional =
  <Value>(shape: Shape<Value>): Shape<Value | undefined> =>
  (value) =>
    value === undefined || value === null ? undefined : shape(value);

/** Like `optional`, for a field whose type has null instead of undefined. */
export const nullable =
  <Value>(shape: Shape<Value>): Shape<Value | null> =>
  (value) =>
    value === undefined || value === null ? null : shape(value);

/** Like `optional`, for a field that has a meaning when it is missing. */
export const withDefault =
  <Value>(shape: Shape<Value>, fallback: Value): Shape<Value> =>
  (value) =>
    shape(value ?? fallback);

// Values that the app can do without: an odd one is replaced. Never use these for money, nor
// for what says whether something is paid.

export const or =
  <Value, const Fallback>(shape: Shape<Value>, fallback: Fallback): Shape<Value | Fallback> =>
  (value) => {
    const result = shape(value);
    return result instanceof Unreadable ? fallback : result;
  };

export const orNull = <Value>(shape: Shape<Value>) => or(shape, null);
export const orAbsent = <Value>(shape: Shape<Value>) => or(shape, undefined);

/** Like `orNull`, but a missing field stays missing. */
export function maybe<Value>(shape: Shape<Value>): Shape<Value | null | undefined> {
  const present = orNull(shape);
  return (value) => (value === undefined ? undefined : present(value));
}

export const label: Shape<string> = or(text, '');
export const flag: Shape<boolean> = or(boolean, false);
export const count: Shape<number> = or(integer, 0);
/** Unix seconds. */
export const time: Shape<number> = or(number, 0);

/** For an answer that nobody looks at. */
export const ignored: Shape<void> = () => undefined;

// Records and lists

type Fields = Record<string, Shape<unknown>>;

export type RecordOf<F extends Fields> = Flat<
  { [Name in keyof F as undefined extends TypeOf<F[Name]> ? never : Name]: TypeOf<F[Name]> } & {
    [Name in keyof F as undefined extends TypeOf<F[Name]> ? Name : never]?: TypeOf<F[Name]>;
  }
>;

type Flat<Value> = { [Name in keyof Value]: Value[Name] } & {};

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export function record<F extends Fields>(fields: F): Shape<RecordOf<F>> {
  const shapes = Object.entries(fields).map(([name, shape]) => ({ name, shape }));
  return (value) => {
    if (!isRecord(value)) return UNREADABLE;
    let result = value;
    for (const { name, shape } of shapes) {
      const field = shape(value[name]);
      if (field instanceof Unreadable) return field.inside(name);
      if (field === value[name]) continue;
      if (result === value) result = { ...value };
      result[name] = field;
    }
    return result as RecordOf<F>;
  };
}

/** For a record that will be merged into a stored one: a field that is missing stays as it was. */
export const partOf = <F extends Fields>(fields: F) =>
  record(mapValues(fields, orMissing)) as Shape<Partial<RecordOf<F>>>;

const orMissing =
  <Value>(shape: Shape<Value>): Shape<Value | undefined> =>
  (value) =>
    value === undefined ? undefined : shape(value);

/**
 * The answer to a request that creates a record. The id is enough to go on, so a press that has
 * worked doesn't fail because of another field.
 */
export const created = <Name extends string>(name: Name) =>
  record({ [name]: record({ id }) }) as Shape<Record<Name, { id: string }>>;

/** The whole record in such an answer, if there is one. */
export function wholeOf<Value>(shape: Shape<Value>, answer: unknown) {
  const value = shape(answer);
  return value instanceof Unreadable ? undefined : value;
}

/** For a record without essential fields: anything else is read like `{}`. */
export function recordOrEmpty<F extends Fields>(fields: F) {
  const shape = record(fields);
  return ((value) => shape(isRecord(value) ? value : {})) as typeof shape;
}

/** A record with any keys. Entries that don't fit are left out. */
export const dictionaryOf =
  <Value>(shape: Shape<Value>): Shape<Record<string, Value>> =>
  (value) =>
    Object.fromEntries(
      Object.entries(isRecord(value) ? value : {})
        .map(([key, entry]) => [key, shape(entry)])
        .filter(([, entry]) => !(entry instanceof Unreadable)),
    );

/** A record with the fields of two shapes. */
export const both =
  <First, Second>(first: Shape<First>, second: Shape<Second>): Shape<First & Second> =>
  (value) => {
    const result = first(value);
    return result instanceof Unreadable ? result : (second(result) as First & Second);
  };

/** For a rule between the fields of a record. `field` is the one that a report names. */
export const checked =
  <Value>(shape: Shape<Value>, field: string, fits: (value: Value) => boolean): Shape<Value> =>
  (value) => {
    const result = shape(value);
    return result instanceof Unreadable || fits(result) ? result : UNREADABLE.inside(field);
  };

/** The first of the shapes that fits. */
export const either =
  <Shapes extends Shape<unknown>[]>(...shapes: Shapes): Shape<TypeOf<Shapes[number]>> =>
  (value) => {
    let closest = UNREADABLE;
    for (const shape of shapes) {
      const result = shape(value);
      if (!(result instanceof Unreadable)) return result as TypeOf<Shapes[number]>;
      if (result.depth > closest.depth) closest = result;
    }
    return closest;
  };

/** A list that is wrong without one of its entries, such as the shares of an expense. */
export const allOf =
  <Value>(shape: Shape<Value>): Shape<Value[]> =>
  (value) => {
    if (!Array.isArray(value)) return UNREADABLE;
    const entries = value.map((entry) => shape(entry));
    const odd = entries.find((entry) => entry instanceof Unreadable);
    if (odd) return odd;
    return entries.every((entry, index) => entry === value[index]) ? value : (entries as Value[]);
  };

/** A list of independent records. Unreadable ones are left out, and the first is reported. */
export const readableOf =
  <Value>(shape: Shape<Value>): Shape<Value[]> =>
  (value) => {
    if (!Array.isArray(value)) return UNREADABLE;
    const entries = value.map((entry) => shape(entry));
    entries.find((entry) => entry instanceof Unreadable)?.report('record left out');
    return entries.filter((entry): entry is Value => !(entry instanceof Unreadable));
  };
