import { groupBy } from 'es-toolkit/array';
import { pickBy } from 'es-toolkit/object';
import { isEqual } from 'es-toolkit/predicate';
import { crashlytics } from '@/platform/services/crashReports';
import type { ListQueueItem } from '../transactions/queueItem';
import type { RootState } from '../types';
import { MIGRATION_VERSION, migrate } from './migrations';
import { pack, unpack } from './packing';
import { hasAllPieces, joinPieces, type Parts } from './pieces';

/**
 * The state is persisted in parts: one per slice, except that each list's items are a part of their
 * own. So a corrupt entry loses little. The large parts are cut further (pieces.ts).
 */
export function toParts({ listItems, listQueue, ...slices }: Partial<RootState>): Parts {
  const parts: Parts = new Map(Object.entries(slices));
  for (const [listId, items] of Object.entries(listItems?.data ?? {})) {
    parts.set(`listItems/${listId}`, items);
  }
  for (const [kind, entries] of Object.entries<ListQueueItem[]>(listQueue ?? {})) {
    for (const entry of entries) parts.set(`listQueue/${kind}/${entry.queue_id}`, entry);
  }
  return parts;
}

export function fromParts(parts: Parts): Partial<RootState> {
  const items: Record<string, unknown> = {};
  const queue: Record<string, ListQueueItem[]> = {
    expenses: [],
    incomes: [],
    list_payments: [],
    edits: [],
  };
  const slices: Record<string, unknown> = { listItems: { data: items }, listQueue: queue };
  for (const [part, value] of parts) {
    const [slice = '', id = ''] = part.split('/');
    if (slice === 'listItems') items[id] = value;
    else if (slice === 'listQueue') queue[id]?.push(value as ListQueueItem);
    else slices[slice] = value;
  }
  for (const entries of Object.values(queue)) {
    entries.sort((a, b) => Number(a.queue_id) - Number(b.queue_id));
  }
  return slices;
}

/** Other parts repeat too little to gain from packing, and change more often. */
const PACKED_PIECES = /^list(Items|Members)\//;

export const toText = (piece: string, value: unknown) =>
  JSON.stringify({
    version: MIGRATION_VERSION,
    ...(PACKED_PIECES.test(piece) ? { packed: pack(value as object) } : { value }),
  });

type StoredEntry = { version?: number; value: unknown };

/** Null for an entry that is damaged. */
export function fromText(text: string): StoredEntry | null {
  try {
    const { version, value, packed } = JSON.parse(text);
    return { version, value: packed ? unpack(packed) : value };
  } catch {
    return null;
  }
}

/** The storage entries that share one key prefix: "root/lists", "root/user" … */
type StoredSet = {
  name: string;
  parts: Parts;
  /** The same state as it lies in the storage. */
  pieces: Parts;
  read: string[];
  isComplete: boolean;
  version: number;
};

function readSet(name: string, entries: [string, StoredEntry | null][]): StoredSet {
  const pieces: Parts = new Map();
  const read: string[] = [];
  let version = MIGRATION_VERSION;
  try {
    for (const [key, entry] of entries) {
      if (!entry) continue;
      read.push(key);
      version = Math.min(version, entry.version ?? 0);
      if (key !== name) pieces.set(key.slice(name.length + 1), entry.value);
      // Earlier versions stored the whole state as one entry.
      else for (const [part, value] of toParts(entry.value as object)) pieces.set(part, value);
    }
    const parts = toParts(migrate(fromParts(joinPieces(pieces)), version));
    const isComplete = read.length === entries.length && hasAllPieces(pieces);
    return { name, parts, pieces, read, isComplete, version };
  } catch (error) {
    crashlytics.recordError(error, 'stored state not understood');
    return { name, parts: new Map(), pieces: new Map(), read: [], isComplete: false, version };
  }
}

const belongsToDevice = (part: string) => /^(appSettings|listInvite|listQueue)\b/.test(part);

const accountOf = (parts: Parts) => (parts.get('user') as { id?: string } | undefined)?.id;

/**
 * Merges newer parts over older ones. After a change of account, only device data is carried over.
 */
function layOver(older: Parts, newer: Parts, initial: Parts): Parts {
  const isSameAccount = !newer.has('user') || accountOf(newer) === accountOf(older);
  const merged = new Map([...older].filter(([part]) => isSameAccount || belongsToDevice(part)));
  for (const [part, value] of newer) {
    const before = merged.get(part) as object | undefined;
    const start = initial.get(part) as Record<string, unknown> | undefined;
    const changes = pickBy(value as object, (field, name) => !isEqual(field, start?.[name]));
    merged.set(part, before ? { ...before, ...changes } : value);
  }
  return merged;
}

type ReadBack = {
  /** The state to restore. */
  parts: Parts;
  /** The key prefix under which it is persisted from now on. */
  name: string;
  /** What is stored under `name`. Absent if all must be rewritten, deleting the `outdated` entries. */
  pieces?: Parts;
  outdated: string[];
};

/**
 * Unreadable entries are kept and retried at every start. Meanwhile the state is persisted under a
 * new key prefix; once the old entries can be read, both states are merged.
 */
export function readBack(
  stored: Map<string, StoredEntry | null>,
  initial: Parts,
  newName: string,
): ReadBack {
  const entries = groupBy([...stored], ([key]) => key.split('/')[0] as string);
  const sets = Object.keys(entries)
    .sort()
    .map((name) => readSet(name, entries[name] ?? []));
  const readable = sets.filter((set) => set.read.length > 0);
  const [first, ...later] = readable;
  const name = sets.length > 0 ? newName : 'root';
  if (!first) return { parts: new Map(), name, pieces: new Map(), outdated: [] };

  const parts = later.reduce((older, set) => layOver(older, set.parts, initial), first.parts);
  const isComplete = readable.every((set) => set.isComplete);
  if (!isComplete) {
    // Some records are missing, so reset the sync flags and pagination to refetch everything.
    parts.set('localSync', {}).set('metadata', { pagination: {} });
  }
  const isCurrent = first.version === MIGRATION_VERSION && !first.read.includes(first.name);
  return {
    parts,
    name: readable.find((set) => set.isComplete)?.name ?? name,
    pieces: isComplete && isCurrent && later.length === 0 ? first.pieces : undefined,
    outdated: readable.flatMap((set) => set.read),
  };
}
