import { type Draft, isDraft, original, weakMapMemoize } from '@reduxjs/toolkit';
import { keepEqualParts } from './keepEqualParts';

/** Records by key; `ids` is the order in which they are read. */
export type EntityTable<Row> = { ids: string[]; entities: Record<string, Row> };

/** Key by key, which is several times quicker than spreading a map of thousands. */
export function mapKeys<Row>(ids: string[], rowOf: (key: string) => Row): Record<string, Row> {
  const rows: Record<string, Row> = {};
  for (const key of ids) rows[key] = rowOf(key);
  return rows;
}

/**
 * The operations on one kind of record. They take a reducer's state and give the next one, or the
 * identical state when the write changes nothing. With `compare` the table stays sorted.
 */
export function entityTable<Row extends object>(
  keyOf: (row: Row) => string,
  compare?: (a: Row, b: Row) => number,
) {
  type Table = EntityTable<Row>;

  // Drafts are slow to compare and to copy, and nothing here changes what it is given.
  const plain = <State extends Table>(state: State) =>
    isDraft(state) ? (original(state as Draft<State>) as State) : state;

  /** Adds new rows; the fields of known ones are written over what is stored. */
  function upsert<State extends Table>(state: State, rows: Row[]): State {
    const table = plain(state);
    const changed = new Map<string, Row>();
    const added: string[] = [];
    let isSorted = true;
    for (const row of rows) {
      const key = keyOf(row);
      const stored = changed.get(key) ?? table.entities[key];
      const next = stored ? keepEqualParts(stored, { ...stored, ...row }) : row;
      if (next === stored) continue;
      changed.set(key, next);
      if (!stored) added.push(key);
      if (compare && (!stored || compare(stored, next) !== 0)) isSorted = false;
    }
    if (changed.size === 0) return table;

    const ids = added.length > 0 ? [...table.ids, ...added] : table.ids;
    const entities = mapKeys(ids, (key) => changed.get(key) ?? (table.entities[key] as Row));
    if (!compare || isSorted) return { ...table, ids, entities };
    const row = (key: string) => entities[key] as Row;
    const sorted = [...ids].sort((a, b) => compare(row(a), row(b)));
    return { ...table, ids: keepEqualParts(table.ids, sorted), entities };
  }

  /** Changes the row with this key; without one, nothing. */
  function update<State extends Table>(
    state: State,
    key: string,
    change: (row: Row) => Partial<Row>,
  ): State {
    const table = plain(state);
    const stored = table.entities[key];
    return stored ? upsert(table, [{ ...stored, ...change(stored) }]) : table;
  }

  function remove<State extends Table>(state: State, keys: string[]): State {
    const table = plain(state);
    const gone = new Set(keys);
    const ids = table.ids.filter((key) => !gone.has(key));
    if (ids.length === table.ids.length) return table;
    return { ...table, ids, entities: mapKeys(ids, (key) => table.entities[key] as Row) };
  }

  const inOrder = weakMapMemoize((ids: string[], entities: Record<string, Row>) =>
    ids.map((key) => entities[key] as Row),
  );

  return {
    empty: { ids: [], entities: {} } as Table,
    upsert,
    update,
    remove,
    /** All rows in order; the same list as long as the table is unchanged. */
    all: (state: Table) => inOrder(plain(state).ids, plain(state).entities),
    /** Keys come from opened links too, and every object has a "constructor". */
    find: (state: Table, key: string): Row | undefined => {
      const { entities } = plain(state);
      return Object.hasOwn(entities, key) ? entities[key] : undefined;
    },
  };
}
