import { StackActions } from '@react-navigation/native';
import { settleList } from '@server/settlement/settleList';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { apiCalls } from '@/api/apiCalls';
import { ensureListMembersThunk } from '@/members/thunks';
import { openWebPage } from '@/platform/links/inAppBrowser';
import { analytics } from '@/platform/services/analytics';
import { navigationRef } from '@/shell/routing/navigationRef';
import {
  selectListSettlementsById,
  updateOrAddListSettlement,
} from '@/state/slices/listSettlements';
import { pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { makeTrip, tripExpense } from '@/testing/trip';
import { reportUrl } from './overview/useOpenReport';
import { getListBalancesThunk, getSettlementThunk } from './thunks';

const listId = 'trip';

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const stack = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

test('a double press settles once, and the overview follows until it is committed', async () => {
  const { server, store } = await openApp(makeTrip());
  navigationRef.navigate('SettlementPreview', { listId });
  await press('Settle');
  pressAlertButton('OK, settle');
  pressAlertButton('OK, settle');

  await button(/Ben owes you/);
  expect(screen.queryByText('This list has been settled!')).toBeNull();
  const ids = server.settles.where().map(({ id }) => id);
  expect(ids).toHaveLength(1);
  expect(stack()).toEqual(['SignedIn', 'SettlementOverview']);
  expect(analytics.events.filter(({ name }) => name === 'settle_create')).toMatchObject([
    { parameters: { list_name: 'Trip', picture: false, settle_id: ids[0], settle_number: 1 } },
  ]);
  const stored = () => selectListSettlementsById(store.getState(), ids[0] ?? '');
  await waitFor(() => expect(stored()?.settle.state).toBe('committed'));
});

test('a list that another member has settled meanwhile opens that settlement, and says so', async () => {
  const { server } = await openApp(makeTrip());
  navigationRef.navigate('SettlementPreview', { listId });
  await press('Settle');
  const { id } = settleList(server, listId);
  pressAlertButton('OK, settle');

  await screen.findByText('This list has been settled!');
  await waitFor(() => expect(stack()).toEqual(['SignedIn', 'SettlementOverview']));
  expect(server.settles.where().map((settle) => settle.id)).toEqual([id]);
});

test('an outdated preview says that nothing was settled, and the new one waits for a press', async () => {
  const { server } = await openApp(makeTrip());
  navigationRef.navigate('SettlementPreview', { listId });
  await press('Settle');
  server.expenses.put(tripExpense('ben', 9000));
  pressAlertButton('OK, settle');

  await screen.findByText('The list was not settled.');
  await screen.findByText('You owe to Ben');
  expect(await button('Settle')).toBeEnabled();
  expect(server.settles.size).toBe(0);
});

test.each([
  ['stops the settlement', '/api/lists/trip/settlement_preview', 'The list was not settled.', 0],
  ['is too late once it was sent', '/api/lists/trip/settles', 'This list has been settled!', 1],
])('closing the preview %s', async (_, path, message, settlements) => {
  const { server } = await openApp(makeTrip());
  navigationRef.navigate('SettlementPreview', { listId });
  await press('Settle');
  const method = settlements ? 'POST' : 'GET';
  server.faults.push({ method, path, delayMs: 1000 });
  pressAlertButton('OK, settle');
  await waitFor(() => expect(server.faults).toEqual([]));
  const request = server.requests.findLast((one) => one.path.startsWith(path));
  navigationRef.goBack();
  await screen.findByText(message);
  // It is told at once that it was stopped.
  expect(request?.status).toBe(settlements ? 201 : null);

  await waitFor(() => expect(request?.status).toBeTruthy());
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(server.settles.size).toBe(settlements);
  expect(stack()).toEqual(['SignedIn']);
});

test('a preview that failed can be tried again, and so can settling', async () => {
  const { server } = await openApp(makeTrip());
  server.faults.push({ path: '/api/lists/trip/settlement_preview', status: 503 });
  navigationRef.navigate('SettlementPreview', { listId });
  await press('Tap to retry');

  await screen.findByText('Ben owes to you');
  server.faults.push({ method: 'POST', path: '/api/lists/trip/settles', status: 500 });
  await press('Settle');
  pressAlertButton('OK, settle');

  await screen.findByText('Something went wrong');
  await waitFor(async () => expect(await button('Settle')).toBeEnabled());
  expect(server.settles.size).toBe(0);
});

test.each([
  ['MemberProfile', '/api/lists/trip/balance', /^Pay Ben/],
  ['SettledTransactions', '/api/lists/trip/list_items', /Hotel/],
] as const)('%s offers to try again after a server error', async (route, path, row) => {
  const { server } = await openApp(makeTrip());
  settleList(server, listId, { time: 1 });
  server.faults.push({ path, status: 500 });
  navigationRef.dispatch(StackActions.push(route, { listId, memberId: 'ben' }));

  await press('Tap to retry');
  expect(await button(row)).toBeOnTheScreen();
});

test('the profile of a member who has been removed closes', async () => {
  const { server, store } = await openApp({ ...makeTrip(), expenses: [] });
  await store.dispatch(getListBalancesThunk(listId));
  server.members.change('ben', { deleted_at: 1 });
  navigationRef.navigate('MemberProfile', { listId, memberId: 'ben' });

  await screen.findByText(/^Pay Ben/);
  await waitFor(() => expect(stack()).toEqual(['SignedIn']));
});

test('a user who may not settle sees the cards and a disabled button', async () => {
  const { server } = await openApp(makeTrip());
  const { list } = await apiCalls.getListApi(listId);
  server.faults.push({ path: '/api/lists/trip/settlement_preview' });
  server.faults.push({ path: '/api/lists/trip', status: 200, body: { list, permissions: {} } });
  navigationRef.navigate('SettlementPreview', { listId });

  await screen.findByText('Ben owes to you');
  expect(await button('Settle')).toBeDisabled();
});

test('a link fetches the settlement, and its rows lead on', async () => {
  const { server } = await openApp(makeTrip());
  const { id } = settleList(server, listId, { time: 1 });
  navigationRef.navigate('SettlementOverviewModal', { listId, settlementId: id });

  await press('PDF');
  expect(openWebPage).toHaveBeenLastCalledWith(expect.stringMatching(/\/reports\/.+\/en$/));
  expect(screen.queryByText('Show other members')).toBeNull();

  await press('Transactions');
  expect(await button(/Hotel/)).toHaveTextContent(/Paid by you/);
  navigationRef.goBack();

  await press(/Ben owes you/);
  const [owedByBen] = server.commitments.where(
    ({ payer }) => payer.member_instance.member_id === 'ben',
  );
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'CommitmentDetail',
    params: { listId, settleId: id, commitmentId: owedByBen?.id },
  });
});

test.each([
  ['left the list on another phone', false],
  ['was removed from the list', true],
])('who %s is referred to the PDF for the transactions', async (_, hasMembers) => {
  const { server, store } = await openApp(makeTrip());
  const { id } = settleList(server, listId, { time: 1 });
  if (hasMembers) await store.dispatch(ensureListMembersThunk(listId));
  server.members.change('ana', { deleted_at: 1 });
  navigationRef.navigate('SettlementOverview', { listId, settlementId: id });

  await press('Transactions');
  await screen.findByText('The transactions are only available in the settlement PDF.');
  expect(screen.queryByRole('button', { name: 'Tap to retry' })).toBeNull();
});

test('a settlement that leaves the user even is a card that opens it', async () => {
  const shared = tripExpense('ben', 500, ['cleo']);
  const { server } = await openApp({ ...makeTrip(), expenses: [shared] });
  const { id } = settleList(server, listId, { time: 1 });
  navigationRef.dispatch(StackActions.push('List', { id: listId }));
  fireEvent.press(await screen.findByRole('tab', { name: 'Settlements' }));

  await press(/You are even/);
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'SettlementOverview',
    params: { settlementId: id },
  });
});

test('the title names the date of the settlement, also where it was another day', async () => {
  const { server } = await openApp(makeTrip());
  const { id } = settleList(server, listId, { time: Date.UTC(2024, 4, 3, 23) / 1000 });
  const unique_name_attributes = { date: '2024-05-04', daily_number: 1 };
  server.settles.change(id, { unique_name_attributes });
  navigationRef.navigate('SettlementOverview', { listId, settlementId: id });

  await screen.findByText('Settlement: 04/05/2024');
});

test('a stored settlement shows what has been paid since', async () => {
  const { server, store } = await openApp(makeTrip());
  const { id } = settleList(server, listId, { time: 1 });
  await store.dispatch(getSettlementThunk(id));
  for (const owed of server.commitments.where())
    server.commitments.change(owed.id, { state: 'paid' });
  navigationRef.navigate('SettlementOverview', { listId, settlementId: id });

  expect(await button(/Ben paid you/)).toBeOnTheScreen();
});

test('the report is Dutch for a Dutch locale, and never in the other language', async () => {
  const { server, store } = await openApp(makeTrip());
  const { id } = settleList(server, listId, { time: 1 });
  const { settle } = await apiCalls.getSettlementApi(id);
  const dutchOnly = { settle: { ...settle, reports: { pdf: { en: '', nl: 'dutch' } } } };
  const locales = ['nl', 'nl-BE', 'en-NL'];
  expect(locales.map((locale) => reportUrl(dutchOnly, locale))).toEqual(['dutch', 'dutch', '']);

  store.dispatch(updateOrAddListSettlement(dutchOnly));
  navigationRef.navigate('FullSettlement', { listId, settlementId: id });
  await press('PDF');
  await screen.findByText(/^Oops/);
});

test('the full settlement fetches one again that the server was still working out', async () => {
  const { server, store } = await openApp(makeTrip());
  const { id } = settleList(server, listId, { time: 1 });
  const { settle } = await store.dispatch(getSettlementThunk(id));
  const pending = { ...settle, state: 'pending', commitments: [] };
  store.dispatch(updateOrAddListSettlement({ settle: pending }));
  navigationRef.navigate('FullSettlement', { listId, settlementId: id });
  await screen.findByText(/Ben owes/);
});

test('the full settlement does not write an older record over a newer one', async () => {
  const { server, store } = await openApp(makeTrip());
  const { id } = settleList(server, listId, { time: 1 });
  const { settle } = await store.dispatch(getSettlementThunk(id));
  server.faults.push({ path: '/api/lists/trip/members', delayMs: 1000 });
  navigationRef.navigate('FullSettlement', { listId, settlementId: id });
  await screen.findByRole('button', { name: /Transactions/, busy: true });

  store.dispatch(updateOrAddListSettlement({ settle: { ...settle, updated_at: 2 } }));
  await screen.findByRole('button', { name: /Transactions/, busy: false });

  expect(selectListSettlementsById(store.getState(), id)?.settle.updated_at).toBe(2);
});

test.each([
  ['their own', 'ana', 'ben', /^Pay Ben €10.00/, 'CreatePayment', true],
  ['their own', 'ana', 'ana', /^Request Ben €10.00/, 'CreatePaymentRequest', true],
  ["another member's", 'ben', 'ana', /^Pay Ben/, 'CreatePayment', false],
])(
  'the user opens %s profile (%s) after %s paid, and presses %s',
  async (_, memberId, payer, row, form, isOwn) => {
    const { server } = await openApp({ ...makeTrip(), expenses: [tripExpense(payer, 3000)] });
    navigationRef.navigate('MemberProfile', { listId, memberId });

    fireEvent.press(await screen.findByText(row));

    expect(navigationRef.getRootState()?.routes.at(-1)).toMatchObject({
      name: 'MemberProfilePayment',
      params: { screen: form, params: { listId, memberId: 'ben', enableMemberPicker: isOwn } },
    });
    const askedForPreview = () => server.requests.some(({ path }) => path.endsWith('_preview'));
    await waitFor(() => expect(askedForPreview()).toBe(isOwn));
  },
);
