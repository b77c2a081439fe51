import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer } from '@/api/records/listItems';
import { getListItem } from '../transactions/listItemRecords';
import type { ListItemsEntry } from '../transactions/listItems';

/** Values by the name under which they are stored. */
export type Parts = Map<string, unknown>;

/*
 * Parts that can grow large are stored in pieces, so that a change rewrites little:
 *
 *   listMembers/<list>                    one list's members
 *   localSettings/<field>                 one setting, so that a browser tab leaves the others' alone
 *   listItems/<list>                      a short list's items, or the names of a long list's pieces
 *   listItems/<list>/<side>/<first item>  a run of a long list's items, in their order
 */

const ITEMS_PER_PIECE = 23;
const LONGEST_WHOLE_LIST = 30;

const SIDES = ['unsettled', 'settled'] as const;

const CUT_BY_FIELD = ['listMembers', 'localSettings'];

type Fields = Record<string, unknown>;

/**
 * Cuts depend on the ids and not on positions, so adding or removing an item leaves all other
 * pieces as they are. The last characters are the ones that vary, in UUIDs and in serial numbers.
 */
function startsPiece(id: string) {
  let hash = 0;
  for (let index = Math.max(id.length - 3, 0); index < id.length; index++) {
    hash = hash * 31 + id.charCodeAt(index);
  }
  return hash % ITEMS_PER_PIECE === 0;
}

/** The ids in each piece, by its name. Memoized, because most changes leave the ids as they are. */
const cutIds = weakMapMemoize((ids: string[], prefix: string) => {
  const runs: [string, string[]][] = [];
  let run: string[] | undefined;
  for (const id of ids) {
    if (!run || startsPiece(id)) {
      run = [];
      runs.push([`${prefix}/${id}`, run]);
    }
    run.push(id);
  }
  return runs;
});

const cutList = weakMapMemoize((entry: ListItemsEntry, part: string): [string, unknown][] => {
  const count = entry.unsettled_ids.length + entry.settled_ids.length;
  if (count <= LONGEST_WHOLE_LIST) return [[part, entry]];

  const pieces = SIDES.flatMap((side) => {
    const items = entry[side];
    const runs = cutIds(entry[`${side}_ids`], `${part}/${side}`);
    return runs.map(([name, ids]): [string, unknown] => [name, ids.map((id) => items[id])]);
  });
  return [[part, pieces.map(([name]) => name)], ...pieces];
});

/** A piece can be damaged or come from another browser tab, so items may be missing or repeated. */
function joinList(names: string[], pieces: Parts): ListItemsEntry {
  const entry: ListItemsEntry = { unsettled: {}, settled: {}, unsettled_ids: [], settled_ids: [] };
  for (const name of names) {
    const side = name.split('/')[2] as (typeof SIDES)[number];
    for (const container of (pieces.get(name) ?? []) as ListItemContainer[]) {
      const { id } = getListItem(container);
      if (!entry[side][id]) entry[`${side}_ids`].push(id);
      entry[side][id] = container;
    }
  }
  return entry;
}

export function cutIntoPieces(parts: Parts): Parts {
  const pieces: Parts = new Map();
  for (const [part, value] of parts) {
    if (CUT_BY_FIELD.includes(part)) {
      for (const [name, field] of Object.entries(value as Fields)) {
        if (field !== undefined) pieces.set(`${part}/${name}`, field);
      }
    } else if (part.startsWith('listItems/')) {
      for (const [name, piece] of cutList(value as ListItemsEntry, part)) pieces.set(name, piece);
    } else {
      pieces.set(part, value);
    }
  }
  return pieces;
}

/** Parts that an earlier version stored whole pass through unchanged. */
export function joinPieces(pieces: Parts): Parts {
  const parts: Parts = new Map();
  const cutByField = new Map(
    CUT_BY_FIELD.map((part) => [part, { ...(pieces.get(part) as Fields) }]),
  );
  for (const [name, value] of pieces) {
    const [slice = '', id, side] = name.split('/');
    const fields = id && cutByField.get(slice);
    if (fields) fields[id] = value;
    else if (slice !== 'listItems') parts.set(name, value);
    else if (!side) parts.set(name, Array.isArray(value) ? joinList(value, pieces) : value);
  }
  return new Map([...parts, ...cutByField]);
}

/** False if another browser tab has removed a piece that a long list still names. */
export const hasAllPieces = (pieces: Parts) =>
  [...pieces].every(
    ([name, value]) =>
      !/^listItems\/[^/]+$/.test(name) ||
      !Array.isArray(value) ||
      value.every((piece) => pieces.has(piece)),
  );

/** A list is cut anew after every change, so its pieces are compared by their content. */
export const isSamePiece = (a: unknown, b: unknown) =>
  a === b ||
  (Array.isArray(a) &&
    Array.isArray(b) &&
    a.length === b.length &&
    a.every((item, index) => item === b[index]));
