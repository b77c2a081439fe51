import { settleList } from '@server/settlement/settleList';
import { makeListPayment } from '@server/store/records';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { showPlatformAlert } from '@/platform/views/alert';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { fields, lateDinner, startQueue, taxi, trip } from '@/testing/startQueue';
import { withStore } from '@/testing/withStore';
import { useLostTransactions } from './useLostTransactions';

type App = Awaited<ReturnType<typeof startQueue>>;

test('who was removed from a list is told once what could not be added to it', async () => {
  const { server, store, create, change, replay, queue } = await startQueue();
  await create(taxi());
  await change(lateDinner);
  server.members.change('ana-in-trip', { deleted_at: 1 });
  renderHook(useLostTransactions, withStore(store));
  // The alert is still open when the queue is sent again.
  for (const _ of [1, 2]) await act(replay);

  expect(showPlatformAlert).toHaveBeenCalledTimes(1);
  for (const line of ['Taxi: €10.00', 'Late dinner: €10.00']) {
    await waitFor(() => expect(lastAlert().message).toMatch(line));
    pressAlertButton('OK');
  }
  // They stay, in case the user is invited again.
  await waitFor(() => expect(queue()).toMatchObject([{ status: 'error' }, { status: 'error' }]));
});

describe('an edit that can no longer be made is named once, and the stored transaction shown', () => {
  const people = { payer_id: 'ben', beneficiary_id: 'ana-in-trip' };
  const request = { ...fields('cash', 'Pizza'), ...people, type: 'list_payment' } as const;

  test.each<[string, (app: App) => unknown]>([
    ['was paid', ({ server }) => server.listPayments.change('cash', { state: 'paid' })],
    ['was settled', ({ server }) => settleList(server, trip.id)],
    ['names a removed member', ({ server }) => server.members.change('ben', { deleted_at: 1 })],
    [
      'was paid after another refusal',
      async ({ server, replay }) => {
        server.faults.push({ method: 'PATCH', status: 403 });
        await replay();
        server.listPayments.change('cash', { state: 'paid' });
      },
    ],
  ])('because the transaction %s', async (_, happen) => {
    const app = await startQueue();
    const { server, store, fetchItems, change, shown, queue } = app;
    const cash = makeListPayment({ id: 'cash', list_id: trip.id, state: 'marked', ...people });
    server.listPayments.put(cash);
    await fetchItems();
    await change(request);
    await happen(app);
    await fetchItems();
    expect(shown('cash')).not.toHaveProperty('queue_info');

    renderHook(useLostTransactions, withStore(store));
    await waitFor(() => expect(lastAlert().message).toMatch('Pizza: €10.00'));
    pressAlertButton('OK');
    await waitFor(() => expect(queue()).toEqual([]));
  });

  test('or can no longer be read, though its list can', async () => {
    const { server, store, change, replay, queue } = await startQueue();
    await change(lateDinner);
    server.faults.push({ path: '/api/expenses/dinner', status: 404, times: 9 });
    await replay();
    renderHook(useLostTransactions, withStore(store));
    await waitFor(() => expect(lastAlert().message).toMatch(/access to this resource/));
    pressAlertButton('OK');
    await waitFor(() => expect(queue()).toEqual([]));
  });

  test.each<[string, (app: App) => unknown]>([
    ['the server has made it, and only its answer was lost', () => undefined],
    [
      'somebody has changed something else since',
      ({ server }) => server.expenses.change('dinner', { payed_on: '2024-06-01' }),
    ],
  ])('but not if %s', async (_, happen) => {
    const app = await startQueue();
    const { server, store, fetchItems, change, replay, queue } = app;
    await fetchItems();
    await change(lateDinner);
    server.faults.push({ method: 'PUT', drop: 'answer' });
    await replay();
    happen(app);
    settleList(server, trip.id);
    await fetchItems();
    renderHook(useLostTransactions, withStore(store));
    await waitFor(() => expect(queue()).toEqual([]));
    expect(lastAlert).toThrow();
  });

  test('but not if its author has deleted the transaction on another device', async () => {
    const { server, store, fetchItems, change, replay, queue } = await startQueue();
    await fetchItems();
    await change(lateDinner);
    server.expenses.change('dinner', { status: 'deleted' });
    await replay();
    renderHook(useLostTransactions, withStore(store));
    expect(queue()).toEqual([]);
    expect(lastAlert).toThrow();
  });
});

describe('a deletion that the server refuses is named once', () => {
  /** Deletes transactions that look unsent, because the answers to them were lost. */
  async function deleteAfterLostAnswers(names: string[], happen: (app: App) => unknown) {
    const app = await startQueue();
    for (const name of names) await app.create({ ...taxi(name), id: name });
    app.server.faults.push({ method: 'POST', omit: ['id'], times: names.length });
    await app.replay();
    happen(app);
    for (const name of names) await app.remove(name);
    expect(app.shown('Taxi')).toBeUndefined();
    return app;
  }
  const removeBen = ({ server }: App) => server.members.change('ben', { deleted_at: 1 });
  const removeAna = ({ server }: App) => server.members.change('ana-in-trip', { deleted_at: 1 });

  test.each<[string, (app: App) => unknown, isShown: boolean]>([
    ['the transaction was settled', ({ server }) => settleList(server, trip.id), true],
    ['the transaction names a removed member', removeBen, true],
    ['its author was removed from the list', removeAna, false],
  ])('because %s', async (_, happen, isShown) => {
    const { store, replay, shown, queue } = await deleteAfterLostAnswers(['Taxi'], happen);
    await replay();
    expect(shown('Taxi') !== undefined).toBe(isShown);
    renderHook(useLostTransactions, withStore(store));
    await waitFor(() => expect(lastAlert().message).toMatch(/^Taxi: €10.00\s+You no longer have/));
    pressAlertButton('OK');
    await waitFor(() => expect(queue()).toEqual([]));
  });

  test('also if its list is fetched before the user reads it', async () => {
    const app = await deleteAfterLostAnswers(['Taxi', 'Bus'], removeBen);
    await app.fetchItems();
    renderHook(useLostTransactions, withStore(app.store));
    for (const name of ['Taxi', 'Bus']) {
      await waitFor(() => expect(lastAlert().message).toMatch(name));
      pressAlertButton('OK');
    }
    await waitFor(() => expect(app.queue()).toEqual([]));
  });

  test('but not if somebody else has deleted the transaction, or it never arrived', async () => {
    const app = await deleteAfterLostAnswers(['Taxi'], ({ server }) =>
      server.expenses.change('Taxi', { status: 'deleted' }),
    );
    await app.create(taxi('Bus'));
    await app.remove('taxi');
    await app.replay();
    expect(app.queue()).toEqual([]);
  });
});
