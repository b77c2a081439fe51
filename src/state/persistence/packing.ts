/**
 * JSON data as a table in which every distinct value stands once. Records repeat most of their text
 * (field names, member ids, permissions), so this is about a third of the size.
 *
 * An object or array is a row of the positions of earlier rows: first that of its field names, or
 * of null for an array, then those of its values. The last row is the whole.
 *
 *   [{ a: 5 }, { a: 5 }]  ->  [null, 'a', [0, 1], 5, [2, 3], [0, 4, 4]]
 */
type Packed = (string | number | boolean | null | number[])[];

export function pack(whole: object): Packed {
  const rows: Packed = [];
  const plainValues = new Map<unknown, number>();
  const composites = new Map<unknown, number>();

  function place(row: Packed[number], known: Map<unknown, number>, key: unknown) {
    let position = known.get(key);
    if (position === undefined) {
      position = rows.push(row) - 1;
      known.set(key, position);
    }
    return position;
  }

  function add(value: unknown = null): number {
    if (typeof value !== 'object' || value === null) {
      return place(value as Packed[number], plainValues, value);
    }
    const fields = value as Record<string, unknown>;
    const names = Array.isArray(value)
      ? null
      : Object.keys(fields).filter((name) => fields[name] !== undefined);
    const values = names ? names.map((name) => fields[name]) : (value as unknown[]);
    const row = [add(names), ...values.map(add)];
    return place(row, composites, row.join());
  }

  add(whole);
  return rows;
}

/** Equal parts come back as one shared object, which is safe because the state is never mutated. */
export function unpack(rows: Packed): unknown {
  const values: unknown[] = [];
  for (const row of rows) values.push(Array.isArray(row) ? assemble(row, values) : row);
  return values.at(-1);
}

function assemble(row: number[], values: unknown[]) {
  const names = values[row[0] as number] as string[] | null;
  if (!names) return row.slice(1).map((position) => values[position]);
  const fields: Record<string, unknown> = {};
  for (let index = 0; index < names.length; index++) {
    fields[names[index] as string] = values[row[index + 1] as number];
  }
  return fields;
}
