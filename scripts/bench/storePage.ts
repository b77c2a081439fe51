import { chunk } from 'es-toolkit/array';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { fromText } from '@/state/persistence/storedState';
import { addOrUpdateListMembers } from '@/state/slices/listMembers';
import { upsertLists } from '@/state/slices/lists';
import { markFresh } from '@/state/slices/localSync';
import { upsertPaginationMetadataPage } from '@/state/slices/metadata';
import { type AppStore, makeStore } from '@/state/store';
import { LISTS_VIEW } from '@/state/sync/listViews';
import { syncKeyForListItems } from '@/state/sync/syncKeys';
import { upsertListItem, upsertListItems } from '@/state/transactions/listItems';
import type { Lists } from './heavyUser';

const PER_PAGE = 15;

let store: AppStore;
let lists: Lists;
let turn = 0;

async function start() {
  const started = makeStore();
  await started.persistor?.restored;
  return started;
}

async function time(task: () => unknown) {
  const before = performance.now();
  await task();
  return performance.now() - before;
}

/** Stores the order of records as if the user had scrolled through all their pages. */
function markFetched(key: string, allIds: string[]) {
  const pages = chunk(allIds, PER_PAGE);
  const totals = { totalPages: pages.length, totalEntries: allIds.length };
  pages.forEach((ids, index) => {
    store.dispatch(upsertPaginationMetadataPage({ key, page: index + 1, ids, ...totals }));
  });
  store.dispatch(markFresh(key));
}

async function fill(given: Lists) {
  lists = given;
  store = await start();
  store.dispatch(upsertLists({ containers: lists.map(({ list }) => list) }));
  markFetched(
    LISTS_VIEW,
    lists.map(({ list }) => list.list.id),
  );
  for (const { list, members, items } of lists) {
    const listId = list.list.id;
    store.dispatch(addOrUpdateListMembers({ listId, data: members }));
    store.dispatch(upsertListItems({ listId, listItemContainers: items }));
    markFetched(
      syncKeyForListItems(listId),
      items.map(({ expense }) => expense.id),
    );
  }
  await store.persistor?.flush();
}

const firstList = () => lists[0] as Lists[number];

/** A different record at each call, from all over the list. */
const next = <Row>(rows: Row[]) => rows[(++turn * 997) % rows.length] as Row;

/** Times a change from its dispatch until it is on the disk. */
const timeChange = (action: Parameters<AppStore['dispatch']>[0]) =>
  time(() => {
    store.dispatch(action);
    return store.persistor?.flush();
  });

function changeItem() {
  const item = next(firstList().items);
  return timeChange(upsertListItem({ ...item, expense: { ...item.expense, name: `${turn}` } }));
}

function changeMember() {
  const { member } = next(firstList().members);
  const data = [{ member: { ...member, nickname: `${turn}` } }];
  return timeChange(addOrUpdateListMembers({ listId: member.list_id, data }));
}

/** The longest time for which the task keeps the page from handling a message. */
async function longestTask(task: () => Promise<unknown>) {
  const { port1, port2 } = new MessageChannel();
  let longest = 0;
  let last = performance.now();
  const beat = () => {
    longest = Math.max(longest, performance.now() - last);
    last = performance.now();
    port2.postMessage(null);
  };
  port1.onmessage = beat;
  beat();
  await task();
  beat();
  port1.close();
  return longest;
}

/**
 * Returns a function that times the bare work of reading back: the stored pieces, already in memory
 * and decoded. They are plain JSON, so that the time depends on the records and not on our packing.
 */
async function prepareBareRead() {
  const entries = await encryptedStorage.readAll('', fromText);
  const texts = [...entries.values()].map((entry) => JSON.stringify(entry));
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  const cipher = { name: 'AES-GCM', iv: new Uint8Array(12) };
  const sealed = await Promise.all(
    texts.map((text) => crypto.subtle.encrypt(cipher, key, new TextEncoder().encode(text))),
  );
  return () =>
    time(async () => {
      await Promise.all(sealed.map((data) => crypto.subtle.decrypt(cipher, key, data)));
      return texts.map((text) => JSON.parse(text));
    });
}

const bench = {
  fill,
  changeItem,
  changeMember,
  longestTask,
  prepareReadBack: () => () => time(start),
  prepareBareRead,
};

Object.assign(window, { bench });
