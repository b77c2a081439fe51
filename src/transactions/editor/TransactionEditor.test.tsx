import { CommonActions } from '@react-navigation/native';
import type { Records } from '@server/store/database';
import {
  euros,
  makeExpense,
  makeList,
  makeListPayment,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { range } from 'es-toolkit/math';
import { getListInfoThunk } from '@/lists/thunks';
import * as calculators from '@/money/calculator/useCalculator';
import { isOnline } from '@/platform/device/connectivity';
import { analytics } from '@/platform/services/analytics';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
// Loaded here, because compiling all screens can take longer than a test may.
import '@/shell/navigation/screenBundle';
import { navigationRef } from '@/shell/routing/navigationRef';
import type { AppParams, Chosen } from '@/shell/routing/screenParams';
import { resetStoreThunk } from '@/state/logout';
import { updateUser } from '@/state/slices/user';
import type { AppStore } from '@/state/store';
import { upsertListItem } from '@/state/transactions/listItems';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { apply, equally, load, makeInitial, total } from '@/testing/scaffolds';
import { setRates } from '@/testing/setRates';
import { processListQueueItems } from '../queue/processListQueueItems';
import { createListQueueTransaction } from '../queueThunks';
import { transactionFromScaffold } from '../transactionFromScaffold';
import { saveNewTransactionThunk } from './save/saveThunks';

const user = makeUser();
const list = makeList({ name: 'Trip' });
const listId = list.id;
const me = makeMemberOf(list, user, { nickname: 'Noor' });
const ben = makeMember({ list_id: listId, nickname: 'Ben' });
const dinner = makeExpense({
  list_id: listId,
  name: 'Dinner',
  payed_by_id: me.id,
  amount: euros(1000),
  shares: splitEqually(euros(1000), [me.id, ben.id]),
});

type Options = Records & { persist?: boolean };

let opened: AppStore;
// The queue is sent by itself, and what a test leaves in it would reach the next test's server.
afterEach(() => opened.dispatch(resetStoreThunk()));

async function start(options: Options = {}) {
  const app = await openApp({ user, lists: [list], members: [me, ben], ...options });
  opened = app.store;
  const saves = () =>
    app.server.requests.filter(
      ({ method, path }) => method !== 'GET' && /expenses|incomes|list_payments/.test(path),
    );
  const queue = () => app.store.getState().listQueue;
  return { ...app, saves, queue, sent: () => JSON.parse(saves()[0]?.body ?? '{}') };
}

async function open(params: AppParams['Transaction']) {
  act(() => navigationRef.navigate('Transaction', params));
  await screen.findByLabelText('Amount');
}

async function openNew(options?: Options) {
  const app = await start(options);
  await open({ listId, screen: 'CreateTransaction' });
  return app;
}

async function openDinner(expense = dinner) {
  const app = await start({ expenses: [expense] });
  act(() => {
    app.store.dispatch(upsertListItem({ expense, permissions: { update: true, delete: true } }));
  });
  await editDinner();
  return app;
}

const editDinner = () =>
  open({ listId, screen: 'EditTransaction', params: { expenseId: dinner.id } });

const field = (label: string) => screen.getByLabelText(label);
const type = (label: string, text: string) => fireEvent.changeText(field(label), text);
const describeAs = (text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText('Description'), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const chooseType = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));
const comeBackWith = (chosen: Chosen) =>
  act(() => navigationRef.dispatch(CommonActions.setParams(chosen)));
const currentRoute = () => navigationRef.getCurrentRoute()?.name;
const untilClosed = () => waitFor(() => expect(currentRoute()).not.toMatch(/Transaction/));

function fillIn(amount = '10') {
  describeAs('Lunch');
  press('Split equally');
  type('Amount', amount);
}

/** Save ignores presses for a moment after an attempt. */
const saveAgainUntil = (isDone: () => void) =>
  waitFor(() => {
    const save = screen.queryByRole('button', { name: 'Save' });
    if (save) fireEvent.press(save);
    isDone();
  });

describe('a new transaction', () => {
  test('is saved once, with the amounts typed last, however often Save is pressed', async () => {
    const { saves, sent } = await openNew();
    fillIn('10');
    type('Ben, Amount', '2.50');
    const save = screen.getByRole('button', { name: 'Save' });
    fireEvent.press(save);
    fireEvent.press(save);

    expect(await screen.findByText('Expense added')).toBeTruthy();
    expect(currentRoute()).not.toBe('CreateTransaction');
    expect(saves()).toHaveLength(1);
    expect(sent().expense).toMatchObject({
      name: 'Lunch',
      payed_by_id: me.id,
      amount: euros(1000),
      shares_attributes: [
        { member_id: me.id, meta: { type: 'factor' }, source_amount: euros(750) },
        { member_id: ben.id, meta: { type: 'exact' }, source_amount: euros(250) },
      ],
    });
    expect(
      analytics.events.findLast(({ name }) => name === 'expense_add')?.parameters,
    ).toMatchObject({
      expense_id: sent().expense.id,
      list_name: 'Trip',
      amount: 1000,
      number_of_specific_amount_shares: 1,
      number_of_multiplier_shares: 1,
      offline: false,
    });
  });

  test('offers "Back", not "Cancel", while it is saved, and is not lost by leaving', async () => {
    const { server } = await openNew();
    screen.getByText('Cancel');
    server.faults.push({ method: 'POST', path: '/api/lists', delayMs: 500 });
    fillIn();
    press('Save');
    await waitFor(() => expect(server.faults).toEqual([]));
    expect(screen.queryByText('Cancel')).toBeNull();
    press('Back');
    expect(await screen.findByText('Expense added')).toBeTruthy();
  });

  test('in another currency is queued before the latest exchange rates are fetched', async () => {
    const { server, store, queue } = await openNew();
    await setRates(store, { EUR: '1', USD: '1.09' });
    comeBackWith({ currency: 'USD' });
    await screen.findByLabelText('Currency: USD');
    fillIn();
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * 60 * 60 * 1000);
    server.faults.push({ path: '/api/exchange_rates', delayMs: 200 });
    press('Save');
    await waitFor(() => expect(server.faults).toEqual([]));
    expect(queue().expenses).toHaveLength(1);
    now.mockRestore();
    await untilClosed();
  });

  test('that is refused after its form was left says why', async () => {
    const { server } = await openNew();
    const body = { message: 'Ben has left the list.' };
    server.faults.push({ method: 'POST', path: '/api/lists', delayMs: 500, status: 400, body });
    fillIn();
    press('Save');
    await waitFor(() => expect(server.faults).toEqual([]));
    press('Back');
    expect(await screen.findByText(body.message)).toBeTruthy();
  });

  test('that was saved beneath another screen closes at the return to it', async () => {
    const { server } = await openNew();
    server.faults.push({ method: 'POST', path: '/api/lists', delayMs: 200 });
    fillIn();
    press('Save');
    act(() => navigationRef.navigate('Preferences'));
    expect(await screen.findByText('Expense added')).toBeTruthy();
    expect(currentRoute()).toBe('Preferences');
    act(() => navigationRef.goBack());
    await untilClosed();
  });

  test.each([
    ['nothing', '', 'Please enter an amount'],
    ['letters', 'ten', 'Please enter an amount'],
    ['30 digits', '1'.repeat(30), 'Please enter an amount'],
    ['12 digits', '1'.repeat(12), 'The amount must be less than or equal to €1,000,000.00'],
  ])('with %s as its amount gets a message', async (_, amount, message) => {
    const { saves } = await openNew();
    fillIn(amount);
    press('Save');
    expect(await screen.findByText(message)).toBeTruthy();
    expect(saves()).toEqual([]);
  });

  test('with a division by zero has no amount', async () => {
    await openNew();
    fillIn('1');
    type('Amount', '1/');
    fireEvent.changeText(screen.getByDisplayValue('1÷'), '1÷0');
    press('Save');
    expect(await screen.findByText('Please enter an amount')).toBeTruthy();
  });

  test('keeps its number in a new currency, which is converted and remembered', async () => {
    const { sent } = await openNew();
    fillIn('1630');
    fireEvent(field('Amount'), 'blur');
    comeBackWith({ currency: 'JPY' });
    await waitFor(() => expect(field('Amount').props.value).toBe('1630'));
    expect(field('Ben, Amount').props.value).toBe('815');

    press('Save');
    await untilClosed();
    expect(sent().expense).toMatchObject({
      source_amount: { fractional: 1630, currency: 'JPY' },
      amount: euros(1000),
    });
    await open({ listId, screen: 'CreateTransaction' });
    expect(field('Currency: JPY')).toBeTruthy();
    expect(field('Amount').props.value).toBe('');
  });

  test('keeps decimals that were typed before a currency that has them was chosen', async () => {
    const { sent } = await openNew();
    comeBackWith({ currency: 'JPY' });
    await screen.findByLabelText('Currency: JPY');
    fillIn('245.50');
    type('Ben, Amount', '100.25');
    for (const name of ['Amount', 'Ben, Amount']) fireEvent(field(name), 'blur');
    expect(field('Amount').props.value).toBe('245');

    comeBackWith({ currency: 'EUR' });
    await waitFor(() => expect(field('Amount').props.value).toBe('245.50'));
    press('Save');
    await untilClosed();
    expect(sent().expense).toMatchObject({
      amount: euros(24_550),
      shares_attributes: [
        { member_id: me.id, source_amount: euros(14_525) },
        { member_id: ben.id, source_amount: euros(10_025) },
      ],
    });
  });

  test('keeps a share that was made equal after its decimals were typed', async () => {
    const { sent } = await openNew();
    comeBackWith({ currency: 'JPY' });
    await screen.findByLabelText('Currency: JPY');
    fillIn('100');
    type('Ben, Amount', '50.50');
    for (const name of ['Amount', 'Ben, Amount']) fireEvent(field(name), 'blur');
    press('Ben, -');

    comeBackWith({ currency: 'EUR' });
    await waitFor(() => expect(field('Amount').props.value).toBe('100.00'));
    press('Save');
    await untilClosed();
    expect(sent().expense.shares_attributes).toMatchObject([
      { source_amount: euros(5000) },
      { source_amount: euros(5000) },
    ]);
  });

  test.each([
    ['without a rate', 'USD', '0', /couldn't retrieve the exchange rate/],
    ['that converts to nothing', 'IDR', '17000', /exchanged amount in EUR is too small/],
  ] as const)('%s is not saved', async (_, currency, rate, message) => {
    const { store, saves, queue } = await openNew();
    await setRates(store, { [currency]: rate });
    comeBackWith({ currency });
    await screen.findByLabelText(`Currency: ${currency}`);
    fillIn('50');
    press('Save');
    expect(await screen.findByText(message)).toBeTruthy();
    expect([saves(), queue().expenses]).toEqual([[], []]);
  });

  test('that the server refuses keeps its form and can be saved again', async () => {
    const { server, saves } = await openNew();
    const body = { message: 'Refused', errors: { source_amount: ['Too round'] } };
    server.faults.push({ method: 'POST', path: '/api/lists', status: 400, body });
    fillIn();
    press('Save');

    expect(await screen.findByText('Too round')).toBeTruthy();
    expect(field('Ben, Amount').props.value).toBe('5.00');
    await saveAgainUntil(() => expect(saves().map(({ status }) => status)).toEqual([400, 201]));
  });

  test.each([
    ['the connection drops', { drop: 'request' }],
    ['the server is down', { status: 503 }],
  ] as const)('goes to the queue when %s', async (_, fault) => {
    const { server, queue } = await openNew();
    server.faults.push({ method: 'POST', path: '/api/lists', times: 9, ...fault });
    fillIn();
    press('Save');

    await untilClosed();
    expect(queue().expenses).toMatchObject([{ payload: { expense: { name: 'Lunch' } } }]);
    expect(screen.queryByText('Expense added')).toBeNull();
  });

  test('of somebody who has been removed from the list stays open and says why', async () => {
    const { server, queue } = await openNew();
    fillIn();
    server.members.change(me.id, { deleted_at: 1 });
    press('Save');

    expect(await screen.findByText(/^You no longer have access to this list/)).toBeTruthy();
    expect([currentRoute(), queue().expenses]).toEqual(['CreateTransaction', []]);
    expect(screen.getByDisplayValue('Lunch')).toBeTruthy();
  });

  test('stays open offline until it is on the disk', async () => {
    const { queue, server } = await openNew({ persist: true });
    server.faults.push({ method: 'POST', path: '/api/lists', times: 9, drop: 'request' });
    jest.mocked(isOnline).mockResolvedValueOnce(false);
    const write = jest.mocked(encryptedStorage.write);
    const workingWrite = write.getMockImplementation();
    write.mockRejectedValue(new Error('The disk is full.'));
    fillIn();
    press('Save');

    expect(await screen.findByText(/can't save changes that you make offline/)).toBeTruthy();
    expect([currentRoute(), queue().expenses]).toEqual(['CreateTransaction', []]);
    expect(screen.getByDisplayValue('Lunch')).toBeTruthy();

    write.mockImplementation(workingWrite);
    await saveAgainUntil(() => expect(queue().expenses).toHaveLength(1));
    await untilClosed();
  });

  test('keeps its picture in the queue when only the upload fails', async () => {
    const { server, store, queue } = await start();
    server.faults.push({ method: 'PATCH', drop: 'request' });
    const scaffold = apply(load(makeInitial([me.id, ben.id])), total(1000), equally);
    const request = { ...transactionFromScaffold(scaffold, 1), list_id: listId, name: 'Lunch' };
    const picture = { mime: 'image/png', path: 'src/assets/img/icon.png' };

    expect(await store.dispatch(saveNewTransactionThunk(request, picture))).toBe('server');
    expect(queue().edits).toMatchObject([{ payload: { imageToUpload: { mime: 'image/png' } } }]);
  });

  test('with a negative amount offers to become an income', async () => {
    const { saves } = await openNew();
    fillIn('-12');
    press('Save');
    await waitFor(() => expect(lastAlert().title).toBe('Income'));
    act(() => pressAlertButton('OK, got it'));

    await waitFor(() => expect(field('Amount').props.value).toBe('12.00'));
    expect(navigationRef.getCurrentOptions()).toMatchObject({ title: 'New income' });
    expect(saves()).toEqual([]);
    await saveAgainUntil(() =>
      expect(saves()).toMatchObject([{ path: `/api/lists/${listId}/incomes` }]),
    );
  });

  test('that is a negative money transfer gets no question', async () => {
    const { sent } = await openNew();
    chooseType('Transfer');
    describeAs('Refund');
    type('Amount', '-12');
    fireEvent(field('Amount'), 'submitEditing');
    comeBackWith({ receiverId: me.id });
    await screen.findByLabelText('Paid by: Ben');
    press('Save');

    await untilClosed();
    expect(lastAlert).toThrow();
    expect(sent().list_payment).toMatchObject({
      payer_id: ben.id,
      beneficiary_id: me.id,
      amount: euros(-1200),
    });
  });

  test('that only the payer shares gets a warning, until that is turned off', async () => {
    const { saves } = await openNew();
    describeAs('Lunch');
    type('Amount', '10');
    expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
    press('Noor, 0x');
    press('Save');
    await waitFor(() => expect(lastAlert().title).toBe('Select participants'));
    expect(saves()).toEqual([]);

    act(() => pressAlertButton("OK, don't show message again"));
    await saveAgainUntil(() => expect(saves()).toHaveLength(1));
  });

  test('in a list of one is saved without a question, but cannot be a money transfer', async () => {
    const { saves } = await openNew({ members: [me] });
    fillIn();
    press('Save');
    await untilClosed();
    expect(saves()).toHaveLength(1);

    await open({ listId, screen: 'CreateTransaction' });
    chooseType('Transfer');
    expect(screen.getByText(/You are the only member/)).toBeTruthy();
    expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  });

  test('offers another try when the members cannot be loaded', async () => {
    const { server } = await start();
    server.faults.push({ path: `/api/lists/${listId}/members`, status: 500 });
    act(() => navigationRef.navigate('Transaction', { listId, screen: 'CreateTransaction' }));
    fireEvent.press(await screen.findByRole('button', { name: 'Tap to retry' }));
    expect(await screen.findByLabelText('Ben, Amount')).toBeTruthy();
  });
});

describe('while somebody else changes the list', () => {
  /** The store has the list and its members from before the change. */
  async function openAfter(change: (app: Awaited<ReturnType<typeof start>>) => void) {
    const app = await start();
    await app.store.dispatch(getListInfoThunk(listId, user.id));
    change(app);
    await open({ listId, screen: 'CreateTransaction' });
    return app;
  }

  test('the editor opens at once, and people who have just joined take part', async () => {
    await openAfter(({ server }) => {
      server.faults.push({ path: `/api/lists/${listId}/members`, delayMs: 500 });
      server.members.put(makeMember({ list_id: listId, nickname: 'Cleo' }));
    });
    expect(screen.queryByLabelText('Cleo, Amount')).toBeNull();
    fillIn('30');
    expect(await screen.findByLabelText('Cleo, 1x')).toBeTruthy();
    await waitFor(() => expect(field('Cleo, Amount').props.value).toBe('10.00'));
  });

  test('a payer who has left has to be chosen again', async () => {
    const { server, store } = await openAfter(() => undefined);
    fillIn('30');
    comeBackWith({ payerId: ben.id });
    await screen.findByLabelText('Paid by: Ben');
    server.members.change(ben.id, { deleted_at: 1 });
    await act(() => store.dispatch(getListInfoThunk(listId, user.id)));

    expect(field('Paid by: Select')).toBeTruthy();
    expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
    expect(field('Noor, Amount').props.value).toBe('30.00');
  });

  test("an expense keeps its currency when the list's has changed, and is saved at once", async () => {
    const { server } = await openNew();
    fillIn('10');
    server.lists.change(listId, { currency: 'USD' });
    press('Save');
    expect(await screen.findByText('Expense added')).toBeTruthy();
    expect(server.expenses.where(() => true)).toMatchObject([
      { source_amount: euros(1000), amount: { fractional: 1090, currency: 'USD' } },
    ]);
  });
});

describe('the split', () => {
  test('the remainder in the keyboard bar is added to the focused share', async () => {
    await openNew();
    type('Amount', '10');
    type('Noor, Amount', '2');
    fireEvent(field('Ben, Amount'), 'focus');
    type('Ben, Amount', '5');
    fireEvent.press(await screen.findByRole('button', { name: '€3.00 remaining' }));
    await waitFor(() => expect(field('Ben, Amount').props.value).toBe('8.00'));
  });

  test('a stepper closes three seconds after its last step', async () => {
    await openNew();
    jest.useFakeTimers();
    press('Ben, 0x');
    act(() => jest.advanceTimersByTime(2900));
    press('Ben, +1');
    act(() => jest.advanceTimersByTime(2900));
    expect(field('Ben, +1')).toBeTruthy();
    act(() => jest.advanceTimersByTime(100));
    expect(screen.queryByLabelText('Ben, +1')).toBeNull();
    expect(field('Ben, 2x')).toBeTruthy();
    jest.useRealTimers();
  });

  test('typing an amount with 30 members re-renders only the fields that change', async () => {
    const guests = range(28).map((n) => makeMember({ list_id: listId, nickname: `Guest ${n}` }));
    await openNew({ members: [me, ben, ...guests] });
    await screen.findByLabelText('Guest 27, Amount');
    press('Ben, 0x');
    press('Guest 27, 0x');
    fireEvent(field('Guest 27, Amount'), 'focus');
    type('Guest 27, Amount', '2');
    fireEvent(field('Guest 27, Amount'), 'blur');

    // The total and each member's row call this hook once per render.
    const renders = jest.spyOn(calculators, 'useCalculator');
    const rendered = () => new Set(renders.mock.calls.map(([{ amountRef }]) => amountRef)).size;
    fireEvent(field('Amount'), 'focus');
    for (const text of ['1', '12', '123']) type('Amount', text);
    describeAs('Lunch');
    expect(rendered()).toBe(1);

    await waitFor(() => expect(field('Ben, Amount').props.value).toBe('121.00'));
    expect(rendered()).toBe(2);
  });
});

/** Keeps what is queued in the queue, which is sent after a successful fetch of the lists. */
const NO_LISTS: Fault = { path: '/api/lists?', status: 503, times: Number.POSITIVE_INFINITY };

describe('a stored transaction', () => {
  test('is updated at its stored rate', async () => {
    const dollars = { fractional: 2000, currency: 'USD' };
    const { sent } = await openDinner({
      ...dinner,
      source_amount: dollars,
      exchange_rate: '0.5',
      shares: splitEqually(dollars, [me.id, ben.id]),
    });
    expect(field('Amount').props.value).toBe('20.00');
    type('Amount', '30');
    press('Save');

    expect(await screen.findByText('Expense updated')).toBeTruthy();
    expect(sent().expense).toMatchObject({ amount: euros(1500), exchange_rate: 0.5 });
  });

  test("is converted at the current rate when the list's currency has changed", async () => {
    const { server, store, sent } = await openDinner();
    server.lists.change(listId, { currency: 'USD' });
    await act(() => store.dispatch(getListInfoThunk(listId, user.id)));
    type('Amount', '20');
    press('Save');

    expect(await screen.findByText('Expense updated')).toBeTruthy();
    expect(sent().expense).toMatchObject({
      source_amount: euros(2000),
      amount: { fractional: 2180, currency: 'USD' },
    });
  });

  test('keeps the amount that somebody else has changed since it was fetched', async () => {
    const { server, store } = await start({ expenses: [dinner] });
    act(() => {
      store.dispatch(upsertListItem({ expense: dinner, permissions: { update: true } }));
    });
    const amount = euros(2000);
    const shares = splitEqually(amount, [me.id, ben.id]);
    server.expenses.change(dinner.id, { amount, source_amount: amount, shares });
    await editDinner();
    await waitFor(() => expect(field('Amount').props.value).toBe('20.00'));
    describeAs('Supper');
    press('Save');

    expect(await screen.findByText('Expense updated')).toBeTruthy();
    expect(server.expenses.get(dinner.id)).toMatchObject({ name: 'Supper', amount });
  });

  test('whose save ends after a logout says nothing to the next user', async () => {
    const { server, store } = await openDinner();
    server.faults.push({ method: 'PUT', path: '/api/', delayMs: 300 });
    describeAs('Supper');
    press('Save');
    await waitFor(() => expect(server.faults).toEqual([]));
    const logEvent = jest.spyOn(analytics, 'logEvent');
    act(() => store.dispatch(resetStoreThunk()));
    act(() => void store.dispatch(updateUser(makeUser())));
    await waitFor(() => expect(logEvent).toHaveBeenCalledWith('expense_edit', expect.anything()));
    await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
    expect(screen.queryByText('Expense updated')).toBeNull();
  });

  test('shows an amount that somebody else corrects while its description is edited', async () => {
    const { store } = await openDinner();
    describeAs('Supper');
    const amount = euros(2000);
    const shares = splitEqually(amount, [me.id, ben.id]);
    const expense = { ...dinner, amount, source_amount: amount, shares };
    act(() => {
      store.dispatch(upsertListItem({ expense, permissions: { update: true } }));
    });
    expect(field('Amount').props.value).toBe('20.00');
    expect(field('Ben, Amount').props.value).toBe('10.00');
    expect(screen.getByDisplayValue('Supper')).toBeTruthy();
  });

  test('that the store lacks is fetched, also after a failure', async () => {
    const { server, store } = await start({ expenses: [dinner] });
    await store.dispatch(getListInfoThunk(listId, user.id));
    server.faults.push({ path: `/api/expenses/${dinner.id}`, status: 500 });
    const params = { expenseId: dinner.id };
    act(() => navigationRef.navigate('Transaction', { listId, screen: 'EditTransaction', params }));
    fireEvent.press(await screen.findByRole('button', { name: 'Tap to retry' }));
    expect(await screen.findByDisplayValue('Dinner')).toBeTruthy();
  });

  test('that was deleted meanwhile stays open, and is not reported as updated', async () => {
    const { server, queue } = await openDinner();
    server.expenses.put({ ...dinner, status: 'deleted' });
    describeAs('Supper');
    press('Save');

    expect(await screen.findByText(/^You no longer have access to this resource/)).toBeTruthy();
    expect([currentRoute(), queue().edits]).toEqual(['EditTransaction', []]);
  });

  test('whose change the server refuses keeps what was typed', async () => {
    const { server, saves, queue } = await openDinner();
    const body = { message: 'Refused', errors: { source_amount: ['Too round'] } };
    server.faults.push({ method: 'PUT', status: 400, body });
    describeAs('Supper');
    type('Amount', '30');
    press('Save');

    expect(await screen.findByText('Too round')).toBeTruthy();
    expect(screen.getByDisplayValue('Supper')).toBeTruthy();
    expect(field('Amount').props.value).toBe('30.00');
    expect(queue().edits).toEqual([]);
    await saveAgainUntil(() => expect(saves().map(({ status }) => status)).toEqual([400, 200]));
    expect(server.expenses.get(dinner.id)).toMatchObject({ name: 'Supper', amount: euros(3000) });
  });

  test('with a queued edit is sent with the next one, and deleted on the server', async () => {
    const { saves, queue, server } = await openDinner();
    server.faults.push(NO_LISTS);
    for (const [name, online, sent] of [
      ['Offline', false, []],
      ['Online', true, ['Online']],
      ['Offline again', false, ['Online']],
    ] as const) {
      jest.mocked(isOnline).mockResolvedValueOnce(online);
      describeAs(name);
      press('Save');
      await untilClosed();
      expect(queue().edits).toMatchObject(online ? [] : [{ payload: { name } }]);
      expect(saves().map(({ body }) => JSON.parse(body).expense.name)).toEqual(sent);
      await editDinner();
    }

    press('Delete');
    act(() => pressAlertButton('Yes'));
    expect(await screen.findByText('Expense deleted')).toBeTruthy();
    expect(server.expenses.get(dinner.id)).toMatchObject({ name: 'Online', status: 'deleted' });
    expect(queue().edits).toEqual([]);
  });

  test('that left the queue while it was being edited keeps the edit', async () => {
    const { store, server, queue } = await start();
    server.faults.push(NO_LISTS);
    const scaffold = apply(load(makeInitial([me.id, ben.id])), total(1000), equally);
    const { id, name } = dinner;
    const request = { ...transactionFromScaffold(scaffold, 1), id, name, list_id: listId };
    await store.dispatch(createListQueueTransaction(listId, user.id, request));
    await editDinner();
    describeAs('Supper');
    await store.dispatch(processListQueueItems(listId, user.id));
    expect(server.expenses.get(id)?.name).toBe('Dinner');

    jest.mocked(isOnline).mockResolvedValueOnce(false);
    press('Save');
    await untilClosed();
    expect(queue().edits).toMatchObject([{ payload: { id, name: 'Supper' } }]);
  });

  test('stays when the question is cancelled, and when the deletion fails', async () => {
    const { server } = await openDinner();
    press('Delete');
    act(() => pressAlertButton('Cancel'));
    await screen.findByRole('button', { name: 'Save' });

    server.faults.push({ method: 'DELETE', drop: 'request' });
    press('Delete');
    act(() => pressAlertButton('Yes'));
    expect(await screen.findByText("Can't establish connection.")).toBeTruthy();
    await untilClosed();
    expect(server.expenses.get(dinner.id)?.status).toBe('active');
  });

  const transfer = makeListPayment({ list_id: listId, payer_id: me.id, beneficiary_id: ben.id });
  const listPaymentId = transfer.id;
  test.each([
    ["the inner screen's params", { listPaymentId, listId }],
    ['the stored item', { listPaymentId }],
  ])('opened by a link takes its list from %s', async (_, params) => {
    const { server, store } = await start({ listPayments: [transfer] });
    // The server would allow to delete it.
    server.faults.push({ path: `/api/list_payments/${listPaymentId}`, status: 503, times: 9 });
    act(() => {
      store.dispatch(upsertListItem({ list_payment: transfer, permissions: {} }));
    });
    await open({ screen: 'EditTransaction', params } as AppParams['Transaction']);
    expect(field('Paid to: Ben')).toBeTruthy();
    expect(screen.getByRole('button', { name: 'Delete' })).toBeDisabled();
  });
});
