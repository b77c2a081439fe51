import {
  euros,
  makeBankAccount,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  splitEqually,
} from '@server/store/records';
import { act, fireEvent, screen } from '@testing-library/react-native';
import {
  updateAdvertisementDefinitions,
  updateAdvertisementHide,
} from '@/state/slices/advertisement';
import { openApp } from '@/testing/openApp';
import { ana, ben, members, taxi, trip } from '@/testing/startQueue';
import { createListQueueTransaction, sendQueuesThunk } from '@/transactions/queueThunks';
import { getListsThunk } from '../thunks';

test('on iOS, a long press on a list shows its balances', async () => {
  const list = makeList({ name: 'Everybody who lived in the yellow house' });
  const own = makeMemberOf(list, ana, { nickname: 'Ana' });
  const host = makeMember({ list_id: list.id, nickname: 'Ben' });
  const shares = splitEqually(euros(3000), [own.id, host.id]);
  await openApp({
    user: ana,
    lists: [list],
    members: [own, host],
    expenses: [makeExpense({ list_id: list.id, payed_by_id: own.id, amount: euros(3000), shares })],
  });
  fireEvent(await screen.findByText(list.name), 'longPress');
  expect(
    await screen.findByRole('heading', { name: 'Everybody who lived in the...' }),
  ).toBeVisible();
  expect(await screen.findByText('Ben')).toBeVisible();
  expect(screen.getByText('-€15.00')).toBeVisible();
  expect(screen.getByText('Total spent: €30.00')).toBeVisible();
});

test('a screen reader archives a list without a swipe', async () => {
  const list = makeList({ name: 'Trip' });
  await openApp({ user: ana, lists: [list], members: [makeMemberOf(list, ana)] });
  fireEvent(await screen.findByRole('button', { name: /^Trip/ }), 'accessibilityAction', {
    nativeEvent: { actionName: 'archive' },
  });
  expect(await screen.findByText('Archived (1)')).toBeVisible();
});

test('no balance is shown until the balances have been loaded', async () => {
  const { fetch } = globalThis;
  const outage = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async (url, init) =>
      String(url).endsWith('/balances') ? new Response('', { status: 500 }) : fetch(url, init),
    );
  const { store } = await openApp({ user: ana, lists: [makeList()] });
  expect(await screen.findByText('My balance: –')).toBeVisible();

  outage.mockRestore();
  await store.dispatch(getListsThunk(1, 15, false, { archived: false }));
  expect(await screen.findByText('My balance: €0.00')).toBeVisible();
});

test('a list is marked while something that was entered offline waits, or after its refusal', async () => {
  const { server, store } = await openApp({ user: ana, users: [ben], lists: [trip], members });
  await screen.findByText(trip.name);
  server.faults.push({ method: 'POST', drop: 'request' });
  await store.dispatch(createListQueueTransaction(trip.id, ana.id, taxi()));
  expect(await screen.findByLabelText('You are offline')).toBeVisible();

  const refusal = { status: 422, body: { message: 'No.', errors: { base: ['No.'] } } } as const;
  server.faults.splice(0, 1, { method: 'POST', ...refusal });
  await store.dispatch(sendQueuesThunk());
  expect(await screen.findByLabelText(/^Something went wrong/)).toBeVisible();
});

test('a new advertisement waits until the lists are covered, and leaves at once', async () => {
  const { store } = await openApp({ user: ana, lists: [trip], members });
  const row = await screen.findByText(trip.name);
  const leaveAndReturn = async () => {
    fireEvent.press(row);
    fireEvent.press(await screen.findByRole('button', { name: 'Back' }));
  };
  const advertisement = {
    id: 'picnic',
    version: 2,
    position: 'lists',
    period: { start: '2000-01-01 00:00:00', end: '2100-01-01 00:00:00' },
    metadata: { en: { uri: 'https://picnic.example', translations: {} } },
    children: [{ type: 'text', props: { className: '' }, children: 'Picnic season is here' }],
  };
  act(() => {
    store.dispatch(updateAdvertisementDefinitions([advertisement]));
  });
  expect(screen.queryByText('Picnic season is here')).toBeNull();

  await leaveAndReturn();
  expect(screen.getByText('Picnic season is here')).toBeVisible();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(screen.queryByText('Picnic season is here')).toBeNull();

  act(() => {
    // The day is over for which a closed one stays hidden.
    store.dispatch(updateAdvertisementHide({ position: 'lists', timestamp: 0 }));
  });
  expect(screen.queryByText('Picnic season is here')).toBeNull();
  await leaveAndReturn();
  expect(screen.getByText('Picnic season is here')).toBeVisible();
});

test('after a sign-in, an old bank account is to be checked', async () => {
  await openApp({ user: ana, financialAccounts: [makeBankAccount(ana, { created_at: 1 })] });
  expect(await screen.findByText('Is your info still up-to-date?')).toBeVisible();
});

test('when the server fails to send the lists, the user can try again', async () => {
  const { fetch } = globalThis;
  const outage = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async (url, init) =>
      String(url).includes('/lists?') ? new Response('', { status: 500 }) : fetch(url, init),
    );
  await openApp({ user: ana, lists: [makeList({ name: 'Trip' })] });
  const retry = await screen.findByRole('button', { name: 'Tap to retry' });

  outage.mockRestore();
  fireEvent.press(retry);
  expect(await screen.findByText('Trip')).toBeVisible();
});
