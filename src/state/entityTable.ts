import { type Draft, isDraft, original, weakMapMemoize } from '@reduxjs/toolkit';
import { keepEqualParts } from './keepEqualParts';

/** Normalised records by key; `ids` holds their order. */
export type EntityTable<Row> = { ids: string[]; entities: Record<string, Row> };

/** Builds the map in a loop, which is several times faster than spreading thousands of keys. */
export function mapKeys<Row>(ids: string[], rowOf: (key: string) => Row): Record<string, Row> {
  const rows: Record<string, Row> = {};
  for (const key of ids) rows[key] = rowOf(key);
  return rows;
}

/**
 * Reducer helpers and selectors for one record type. The helpers return the next state, or the same
 * reference when nothing changed. With `compare` the table stays sorted.
 */
export function entityTable<Row extends object>(
  keyOf: (row: Row) => string,
  compare?: (a: Row, b: Row) => number,
) {
  type Table = EntityTable<Row>;

  // Unwraps the Immer draft: drafts are slow to compare and copy, and nothing here mutates.
  const plain = <State extends Table>(state: State) =>
    isDraft(state) ? (original(state as Draft<State>) as State) : state;

  /** Adds new rows and shallow-merges existing ones. */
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

  /** Updates the row with this key. Does nothing if there is none. */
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
    /** All rows in order. Memoized: the same array while the table is unchanged. */
    all: (state: Table) => inOrder(plain(state).ids, plain(state).entities),
    /** Own keys only: a key can come from a deep link and be "constructor". */
    find: (state: Table, key: string): Row | undefined => {
      const { entities } = plain(state);
      return Object.hasOwn(entities, key) ? entities[key] : undefined;
    },
  };
}
