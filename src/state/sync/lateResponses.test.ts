import { makeBankAccount, makeExpense, makeUser, splitEqually } from '@server/store/records';
import { makeDebts } from '@server/testing/debts';
import { getUserThunk, updateUserThunk } from '@/account/thunks';
import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { getListInfoThunk, getListsThunk, updateListThunk } from '@/lists/thunks';
import { getSplitTemplatesThunk, updateSplitTemplateThunk } from '@/members/splitTemplates';
import { fetchAllListMembersThunk, updateListMemberThunk } from '@/members/thunks';
import { getPayableItemsThunk, markCommitmentThunk } from '@/payables/thunks';
import {
  getFinancialAccountsThunk,
  revokeFinancialAccountByIdThunk,
} from '@/payments/financialAccounts';
import {
  getListBalancesThunk,
  getListSettlementsThunk,
  getSettlementThunk,
} from '@/settlement/thunks';
import { until } from '@/testing/serve';
import { startApp } from '@/testing/startApp';
import { getListItemsThunk } from '@/transactions/listItemPages';
import { deleteListTransactionThunk, getExpenseThunk } from '@/transactions/thunks';
import type { AppStore } from '../store';
import type { AppThunk, RootState } from '../types';

const ben = makeUser({ id: 'ben', first_name: 'Ben' });
const { records, commitment } = makeDebts(ben, makeUser());
const { listId, settleId, commitmentId } = commitment;
const members = records.members ?? [];
const own = members.find(({ user_id }) => user_id === ben.id)?.id ?? '';
const amount = { fractional: 3000, currency: 'EUR' };
const shares = splitEqually(
  amount,
  members.map(({ id }) => id),
);
const bill = { list_id: listId, payed_by_id: own, amount, shares };
const dinner = makeExpense({ id: 'dinner', ...bill });
const lunch = makeExpense({ id: 'lunch', ...bill });
const share = { member_id: own, meta: { type: 'factor', multiplier: 1 } } as const;
const cooks = {
  id: 'cooks',
  list_id: listId,
  name: 'Cooks',
  share_type: 'factor' as const,
  shares: [{ share }],
};
const account = makeBankAccount(ben);

const start = () =>
  startApp({
    ...records,
    user: ben,
    expenses: [...(records.expenses ?? []), dinner, lunch],
    splitTemplates: [cooks],
    financialAccounts: [account],
  });

type Thunk = AppThunk<Promise<unknown>>;

/**
 * Dispatches a fetch whose responses are sent before `meanwhile`, but read only after it. Their headers,
 * with the ETag, arrive at once.
 */
async function fetchLate({ dispatch }: AppStore, fetch: Thunk, meanwhile: () => Promise<unknown>) {
  const send = globalThis.fetch;
  let [sentCount, heldCount] = [0, 0];
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  const held = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    sentCount++;
    const response = await send(...request);
    const body = await response.text();
    heldCount++;
    return Object.assign(response, { text: () => released.then(() => body) });
  });
  const late = dispatch(fetch);
  await until(() => sentCount > 0 && heldCount === sentCount);
  held.mockRestore();
  await meanwhile();
  release();
  await late;
}

const fetchLists = getListsThunk(1, 15, false, { archived: false });
const fetchItems = (page = 1) =>
  getListItemsThunk(page, 1, false, listId, ben.id, ['payed_on'], 'desc', false);
const fetchMembers = fetchAllListMembersThunk(listId, false);

const rename = updateListThunk(listId, { name: 'Rome' });
const deleteDinner = deleteListTransactionThunk('expense', dinner.id);
const markAsPaid = markCommitmentThunk(commitmentId, 'paid');
const renameMember = updateListMemberThunk(own, 'Benny');
const renameGroup = updateSplitTemplateThunk(listId, cooks.id, ['Chefs', 'factor', [share]], {
  name: true,
  parts: false,
});
const removeAccount = revokeFinancialAccountByIdThunk(account.id);
const renameUser = updateUserThunk(ben.id, { first_name: 'Benjamin' });

test.each<[keyof RootState, string, Thunk, Thunk]>([
  ['lists', 'of the lists tab', fetchLists, rename],
  ['lists', 'of one list', getListInfoThunk(listId, ben.id), rename],
  ['myBalances', 'of the lists tab', fetchLists, deleteDinner],
  ['listItems', 'of a list', fetchItems(), deleteDinner],
  ['listItems', 'of one transaction', getExpenseThunk(dinner.id), deleteDinner],
  ['listBalances', 'of a list', getListBalancesThunk(listId), deleteDinner],
  ['listMembers', 'of a list', fetchMembers, renameMember],
  ['listSettlements', 'of a list', getListSettlementsThunk(1, false, listId), markAsPaid],
  ['listSettlements', 'of one settlement', getSettlementThunk(settleId), markAsPaid],
  ['payableItems', 'of the payments tab', getPayableItemsThunk('all', 1, false), markAsPaid],
  ['splitTemplates', 'of a list', getSplitTemplatesThunk(listId), renameGroup],
  ['financialAccounts', 'of the user', getFinancialAccountsThunk(), removeAccount],
  ['user', 'record', getUserThunk(), renameUser],
])('a late response leaves no old "%s" %s', async (slice, _, fetch, change) => {
  const { store } = await start();
  const stored = () => store.getState()[slice];
  await store.dispatch(fetch);
  const before = stored();
  apiClient.clearCache();
  await fetchLate(store, fetch, async () => {
    await store.dispatch(change);
    await store.dispatch(fetch);
  });

  const left = stored();
  apiClient.clearCache();
  await store.dispatch(fetch);
  expect(left).toEqual(stored());
  expect(left).not.toEqual(before);
});

test.each<[string, () => Promise<unknown>, number[]]>([
  [
    'causes another request after a change',
    () => apiCalls.updateUserApi(ben.id, { city: 'Rome' }),
    [304, 304, 304],
  ],
  ['causes none after the payments were seen', () => apiCalls.markPayablesViewedApi(), [304, 304]],
])(
  'a late 304 %s, and leaves the later pages of a scrolled list',
  async (_, meanwhile, statuses) => {
    const { server, store } = await start();
    for (const page of [1, 2]) await store.dispatch(fetchItems(page));
    server.requests.length = 0;
    await fetchLate(store, fetchItems(), meanwhile);
    const reads = server.requests.filter(({ path }) => path.includes('/list_items'));
    // The last one is that of page 2.
    expect(reads.map(({ status }) => status)).toEqual(statuses);
    expect(store.getState().listItems.data[listId]?.unsettled_ids).toHaveLength(2);
  },
);
