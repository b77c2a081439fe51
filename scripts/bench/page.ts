import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { addOrUpdateListMembers } from '@/state/slices/listMembers';
import { upsertLists } from '@/state/slices/lists';
import { makeStore } from '@/state/store';
import { getListItemContainersSelector } from '@/state/transactions/listItemSelectors';
import { replaceListItems, upsertListItem } from '@/state/transactions/listItems';
import type { RootState } from '@/state/types';
import type { HeavyUser } from './heavyUser';

export type Row = { what: string; ms: number; baseline: string; baselineMs: number };

const RUNS = 5;

/** The median time of several runs. */
async function time(task: () => unknown) {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const start = performance.now();
    await task();
    times.push(performance.now() - start);
  }
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 2)] as number;
}

async function start() {
  const store = makeStore();
  await store.persistor?.restored;
  return store;
}

async function fill(user: HeavyUser) {
  const store = await start();
  store.dispatch(upsertLists({ containers: user.map(({ list }) => list) }));
  for (const { list, members, items } of user) {
    const listId = list.list.id;
    store.dispatch(addOrUpdateListMembers({ listId, data: members }));
    store.dispatch(replaceListItems({ listId, listItemContainers: items }));
  }
  await store.persistor?.flush();
}

async function measureRestore(): Promise<Row> {
  const texts = [...(await encryptedStorage.readAll('')).values()] as string[];
  const megabytes = texts.reduce((sum, text) => sum + text.length, 0) / 1e6;
  return {
    what: `restore a state of ${megabytes.toFixed()} MB at start`,
    ms: await time(start),
    baseline: 'JSON.parse',
    baselineMs: await time(() => texts.map((text) => JSON.parse(text))),
  };
}

/** Times changing one item of the list and persisting the change. */
async function measureWrite(what: string, { items, list }: HeavyUser[number]): Promise<Row> {
  const store = await start();
  const [container] = items as [HeavyUser[number]['items'][number]];
  let amount = 0;
  const change = () => {
    const expense = { ...container.expense, amount: { currency: 'EUR', fractional: amount++ } };
    store.dispatch(upsertListItem({ ...container, expense }));
    return store.persistor?.flush();
  };
  return {
    what,
    ms: await time(change),
    baseline: 'JSON.stringify of the list',
    baselineMs: await time(() => JSON.stringify(store.getState().listItems.data[list.list.id])),
  };
}

async function measureSections({ items, list }: HeavyUser[number]): Promise<Row[]> {
  const { getState } = await start();
  const rows = (state: RootState) =>
    getListItemContainersSelector(state, list.list.id, false, 'me');
  /** The same content in new objects, which bypasses the selector's memoization. */
  const changed = (): RootState => {
    const state = getState();
    const entry = structuredClone(state.listItems.data[list.list.id]);
    return { ...state, listItems: { data: { [list.list.id]: entry } } } as RootState;
  };
  const states = Array.from({ length: RUNS }, changed);
  const baselineMs = await time(() => JSON.stringify(items));
  const baseline = 'JSON.stringify of the items';
  const what = `day sections of ${items.length} items`;
  return [
    { what, ms: await time(() => rows(states.pop() as RootState)), baseline, baselineMs },
    { what: `${what}, unchanged`, ms: await time(() => rows(getState())), baseline, baselineMs },
  ];
}

async function measureStore(): Promise<Row[]> {
  const user: HeavyUser = await (await fetch('/heavyUser.json')).json();
  const [longest, usual] = user as [HeavyUser[number], HeavyUser[number]];
  await fill(user);
  return [
    await measureRestore(),
    await measureWrite(`write a change in a list of ${usual.items.length} items`, usual),
    await measureWrite(`write a change in a list of ${longest.items.length} items`, longest),
    ...(await measureSections(longest)),
  ];
}

Object.assign(window, { measureStore });
