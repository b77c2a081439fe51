import { isDraft, original, weakMapMemoize } from '@reduxjs/toolkit';
import { isEqual } from 'es-toolkit';

/** Records by key; `ids` is the order in which they are read. */
export type EntityTable<Row> = { ids: string[]; entities: Record<string, Row> };

/** Lays the fields of `changes` over the row. Fields equal in value keep their identity. */
function overlay<Row extends object>(row: Row, changes: Partial<Row>): Row {
  const differing = (Object.keys(changes) as (keyof Row)[]).filter(
    (field) => !isEqual(row[field], changes[field]),
  );
  if (differing.length === 0) return row;
  return { ...row, ...Object.fromEntries(differing.map((field) => [field, changes[field]])) };
}

/**
 * The operations on one kind of record. They take a reducer's state and return the next one, or the
 * identical state when the write changes nothing. With `compare` the table stays sorted.
 */
export function entityTable<Row extends object>(
  keyOf: (row: Row) => string,
  compare?: (a: Row, b: Row) => number,
) {
  type Table = EntityTable<Row>;

  // Drafts are slow to compare and to copy; these operations never change what they are given.
  const plain = <State extends Table>(state: State) =>
    isDraft(state) ? (original(state) as State) : state;

  function upsert<State extends Table>(state: State, rows: Row[]): State {
    const table = plain(state);
    const changed: Record<string, Row> = {};
    const added: string[] = [];
    let moved = false;
    for (const row of rows) {
      const key = keyOf(row);
      const stored = changed[key] ?? table.entities[key];
      const next = stored ? overlay(stored, row) : row;
      if (next === stored) continue;
      changed[key] = next;
      if (!stored) added.push(key);
      else if (compare?.(stored, next)) moved = true;
    }
    if (Object.keys(changed).length === 0) return table;

    const entities = { ...table.entities, ...changed };
    const ids = added.length > 0 ? [...table.ids, ...added] : table.ids;
    if (!compare || (added.length === 0 && !moved)) return { ...table, ids, entities };
    const row = (key: string) => entities[key] as Row;
    return { ...table, ids: ids.toSorted((a, b) => compare(row(a), row(b))), entities };
  }

  function remove<State extends Table>(state: State, keys: string[]): State {
    const table = plain(state);
    const gone = new Set(keys.filter((key) => key in table.entities));
    if (gone.size === 0) return table;
    const ids = table.ids.filter((key) => !gone.has(key));
    return {
      ...table,
      ids,
      entities: Object.fromEntries(ids.map((key) => [key, table.entities[key] as Row])),
    };
  }

  const inOrder = weakMapMemoize((ids: string[], entities: Record<string, Row>) =>
    ids.map((key) => entities[key] as Row),
  );

  return {
    empty: { ids: [], entities: {} } as Table,
    upsert,
    remove,
    /** All records in order: the same list as long as the table is unchanged. */
    all: ({ ids, entities }: Table) => inOrder(ids, entities),
  };
}
