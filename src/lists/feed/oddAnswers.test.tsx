import {
  euros,
  makeExpense,
  makeIncome,
  makeList,
  makeListPayment,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';
import { render, screen } from '@testing-library/react-native';
import { apiCalls } from '@/api/apiCalls';
import { ApiError } from '@/api/errors';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { updateUser } from '@/state/slices/user';
import { type AppStore, makeStore } from '@/state/store';
import { LISTS_VIEW } from '@/state/sync/listViews';
import { toGenericListTransaction } from '@/state/transactions/genericListTransaction';
import { getListItemACL } from '@/state/transactions/listItemACL';
import { getListItemContainersSelector } from '@/state/transactions/listItemSelectors';
import { getYourShareFractional } from '@/state/transactions/shares';
import { startApp } from '@/testing/startApp';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { withStore } from '@/testing/withStore';
import { getListItemsThunk } from '@/transactions/listItemPages';
import { SwipeGroup } from '@/ui/rows/SwipeGroup';
import { getListsThunk } from '../thunks';
import { ListListCellMenu } from './ListListCellMenu';
import { ListListMode } from './ListListMode';

const user = makeUser();
const own = makeMember({ user_id: user.id });
const list = makeList({
  id: own.list_id,
  currency: 'EUR',
  latest_activity: {
    activity: {
      type: 'add_expense',
      created_at: 1_714_737_600,
      data: {
        payer: { user_id: null, nickname: 'Ben' },
        list_item: { description: 'Tent' },
        amount: euros(3000),
      },
    },
  },
});
const ben = makeMember({ list_id: list.id });
const item = { list_id: list.id, amount: euros(3000) };
const shares = splitEqually(item.amount, [own.id, ben.id]);
const records = {
  user,
  lists: [list],
  members: [makeMemberOf(list, user, { id: own.id }), ben],
  expenses: [makeExpense({ ...item, shares, payed_by_id: own.id })],
  incomes: [makeIncome({ ...item, shares, received_by_id: ben.id })],
  listPayments: [makeListPayment({ ...item, payer_id: own.id, beneficiary_id: ben.id })],
};

/** Every copy of a value in which one field is missing, null or of another type. */
function* broken(value: unknown, path = ''): Generator<[string, unknown]> {
  if (typeof value !== 'object' || value === null) return;
  for (const [key, field] of Object.entries(value)) {
    const withField = (odd: unknown) =>
      Object.assign(Array.isArray(value) ? [] : {}, value, { [key]: odd });
    // Negative, because an exchange rate may be a number.
    for (const odd of [undefined, null, { odd: true }, typeof field === 'string' ? -7 : 'odd']) {
      yield [`${path}.${key} = ${JSON.stringify(odd)}`, withField(odd)];
    }
    for (const [name, odd] of broken(field, `${path}.${key}`)) yield [name, withField(odd)];
  }
}

/** Records the server's answers to `load`, then loads each broken one into a store of its own. */
async function* storesWithOddAnswer(route: string, load: (store: AppStore) => Promise<unknown>) {
  const answers = new Map<string, unknown>();
  const { fetch } = globalThis;
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    if (!answers.has(String(url))) answers.set(String(url), await (await fetch(url, init)).json());
    return new Response(JSON.stringify(answers.get(String(url))));
  });
  await load((await startApp(records)).store);

  const [url = '', answer] = [...answers].find(([asked]) => asked.includes(route)) ?? [];
  const variants = [...broken(answer)];
  expect(variants.length).toBeGreaterThan(20);
  for (const [name, odd] of variants) {
    answers.set(url, odd);
    const store = makeStore({ persist: false });
    store.dispatch(updateUser(user));
    await load(store).catch((error) => expect([name, error]).toEqual([name, expect.any(ApiError)]));
    yield [name, store] as const;
  }
  network.mockRestore();
}

const loadLists = (store: AppStore) =>
  store.dispatch(getListsThunk(1, 15, false, { archived: false }));

jest.setTimeout(120_000);

test.each([
  ['/lists?page=1', ['€60.00', 'no row']],
  ['/balances', ['–']],
])('no odd field of %s breaks a row of the lists tab', async (route, shown) => {
  const none = () => {};
  const balances = new Set<string>();
  for await (const [name, store] of storesWithOddAnswer(route, loadLists)) {
    const { unmount } = render(
      <SwipeGroup>
        <ListListCellMenu
          listId={list.id}
          totalWidth={390}
          mode={ListListMode.Unarchived}
          onPressList={none}
          onPressLongList={none}
          onOpenMenu={none}
          onPressMore={none}
          onPressArchive={none}
        />
      </SwipeGroup>,
      withStore(store),
    );
    expect([name, screen.queryAllByText(/NaN|object Object|undefined/).length]).toEqual([name, 0]);
    balances.add(String(screen.queryByText(/^(-?€[\d.]+|–)$/)?.children ?? 'no row'));
    unmount();
  }
  expect(balances).toEqual(new Set(shown));
});

test('an item with an odd field is left out, or has the right amounts', async () => {
  const load = (store: AppStore) =>
    store.dispatch(getListItemsThunk(1, 15, false, list.id, user.id, ['payed_on'], 'desc', false));
  const counts = new Set<number>();
  for await (const [name, store] of storesWithOddAnswer('/list_items', load)) {
    const { items } = getListItemContainersSelector(store.getState(), list.id, user.id);
    const containers = items.flatMap((row) => ('container' in row ? [row.container] : []));
    counts.add(containers.length);
    for (const container of containers) {
      expect([name, toGenericListTransaction(container), getListItemACL(container)]).toMatchObject([
        name,
        {
          name: expect.any(String),
          amount: item.amount,
          source_amount: item.amount,
          exchange_rate: 1,
        },
        { canEdit: expect.any(Boolean) },
      ]);
      const share = getYourShareFractional(user.id, container, { member: own });
      expect([name, share]).toEqual([
        name,
        'list_payment' in container ? null : euros('income' in container ? 1500 : -1500),
      ]);
    }
  }
  // Only an odd `data` costs more than the one item.
  expect(counts).toEqual(new Set([0, 2, 3]));
});

test('a record that is left out is reported, and an absurd page number is not believed', async () => {
  const { server, store } = await startApp(records);
  const reports = watchCrashReports();
  const body = {
    data: [{ list: { ...list, image: null } }, { list: { ...list, id: 7 } }],
    pagination: { current_page: 20_000_000, total_pages: 1, total_entries: 2 },
  };
  server.faults.push({ path: '/api/lists?page=1', status: 200, body });
  await loadLists(store);
  expect(getPaginationMetadata(store.getState(), LISTS_VIEW).pages).toEqual([null, [list.id]]);
  expect(reports()).toEqual([new TypeError('Unreadable record left out: list.id')]);
});

test.each([
  ['is cut off', (body: string) => body.slice(0, 20)],
  ['is empty', () => ''],
  ['has an odd id', (body: string) => body.replace(`"${list.id}"`, '7')],
])('after an answer that %s, the next request gets the data and no 304', async (_, damage) => {
  await startApp(records);
  const { fetch } = globalThis;
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (url, init) => {
    const answer = await fetch(url, init);
    return new Response(damage(await answer.text()), { headers: answer.headers });
  });
  await expect(apiCalls.getListApi(list.id)).rejects.toThrow(ApiError);
  expect((await apiCalls.getListApi(list.id)).list.id).toBe(list.id);
});
