import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit';
import { difference } from 'es-toolkit/array';
import type { ListItemContainer } from '@/api/records/listItems';
import { EMPTY_OBJECT } from '../emptyValues';
import { mapKeys } from '../entityTable';
import { keepEqualParts } from '../keepEqualParts';
import { getListItem } from './listItemRecords';

type Items = Record<string, ListItemContainer>;

/** One list's items as the server sent them; the ids are in the order received. */
export type ListItemsEntry = {
  unsettled: Items;
  settled: Items;
  unsettled_ids: string[];
  settled_ids: string[];
};

type ListItems = { data: Record<string, ListItemsEntry> };
type Batch = { listId: string; listItemContainers: ListItemContainer[]; settled?: boolean };

const initialState: ListItems = { data: EMPTY_OBJECT };

const EMPTY_ENTRY: ListItemsEntry = {
  unsettled: {},
  settled: {},
  unsettled_ids: [],
  settled_ids: [],
};

// Reads the original state, because Immer drafts of thousands of items are slow.
const storedEntry = (state: ListItems, listId: string) =>
  original(state)?.data[listId] ?? EMPTY_ENTRY;

type Side = 'settled' | 'unsettled';

function withoutItems(entry: ListItemsEntry, side: Side, removed: string[]): ListItemsEntry {
  const stored = entry[side];
  if (!removed.some((id) => stored[id])) return entry;
  const ids = difference(entry[`${side}_ids`], removed);
  return { ...entry, [side]: mapKeys(ids, (id) => stored[id]), [`${side}_ids`]: ids };
}

/** Stores items in a list's settled or unsettled map, and removes them from the other. */
function withItems(
  entry: ListItemsEntry,
  side: Side,
  containers: ListItemContainer[],
  place: 'newIdsFirst' | 'newIdsLast',
): ListItemsEntry {
  const stored = entry[side];
  const storedIds = entry[`${side}_ids`];
  const given = new Map(containers.map((container) => [getListItem(container).id, container]));
  for (const [id, container] of given) given.set(id, keepEqualParts(stored[id], container));

  const newIds = [...given.keys()].filter((id) => !stored[id]);
  let ids = storedIds;
  if (newIds.length > 0) {
    ids = place === 'newIdsFirst' ? [...newIds, ...storedIds] : [...storedIds, ...newIds];
  }
  const isUnchanged = [...given].every(([id, container]) => container === stored[id]);
  if (isUnchanged && ids === storedIds) return entry;

  const items = mapKeys(ids, (id) => stored[id]);
  for (const [id, container] of given) items[id] = container;

  // Immer searches everything that is assigned to a draft for other drafts, unless it is frozen.
  return Object.freeze({
    ...withoutItems(entry, side === 'settled' ? 'unsettled' : 'settled', newIds),
    [side]: items,
    [`${side}_ids`]: ids,
  });
}

function upsert(state: ListItems, { payload }: PayloadAction<ListItemContainer>) {
  const { list_id, settle_id } = getListItem(payload);
  const side = settle_id ? 'settled' : 'unsettled';
  const entry = storedEntry(state, list_id);
  state.data[list_id] = withItems(entry, side, [payload], 'newIdsFirst');
}

const listItems = createSlice({
  name: 'listItems',
  initialState,
  reducers: {
    upsertListItem: upsert,
    /** For what the offline queue has sent. The browser's other tabs store it, too. */
    upsertSentListItem: upsert,
    upsertListItems(state, { payload }: PayloadAction<Batch>) {
      const { listId, listItemContainers, settled } = payload;
      const side = settled ? 'settled' : 'unsettled';
      const entry = storedEntry(state, listId);
      state.data[listId] = withItems(entry, side, listItemContainers, 'newIdsLast');
    },
    deleteUnsettledItems(state, { payload }: PayloadAction<{ listId: string; ids: string[] }>) {
      const { listId, ids } = payload;
      state.data[listId] = withoutItems(storedEntry(state, listId), 'unsettled', ids);
    },
    deleteListItemsForList(state, { payload }: PayloadAction<{ listId: string }>) {
      delete state.data[payload.listId];
    },
    resetListItems: () => initialState,
  },
});

export const listItemsReducer = listItems.reducer;
export const {
  upsertListItem,
  upsertSentListItem,
  upsertListItems,
  deleteUnsettledItems,
  deleteListItemsForList,
  resetListItems,
} = listItems.actions;
