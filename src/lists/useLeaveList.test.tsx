import { CommonActions } from '@react-navigation/native';
import { settleList } from '@server/settlement/settleList';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { dispatchToRootStack, navigationRef } from '@/shell/routing/navigationRef';
import { pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { makeTrip } from '@/testing/trip';

const pressLast = async (name: string) => {
  const buttons = await screen.findAllByRole('button', { name });
  fireEvent.press(buttons.at(-1) ?? screen.root);
};

test.each([
  ['before the user presses "Leave list"', true],
  ['while the user is asked about their balance', false],
])('a user is removed when somebody else settles %s', async (_, isBefore) => {
  const { server } = await openApp(makeTrip());
  navigationRef.navigate('ListInfo', { id: 'trip' });
  await screen.findByText('3 members');

  if (isBefore) settleList(server, 'trip');
  await pressLast('Leave list');
  if (!isBefore) {
    await screen.findByText(/^You still have outstanding balance/);
    settleList(server, 'trip');
    await pressLast('Leave list');
  }
  await waitFor(() => pressAlertButton('Leave'));

  await screen.findByText("You've left Trip");
  expect(server.members.get('ana')).toMatchObject({ deleted_at: expect.any(Number) });
});

test('a list from which somebody else has removed the user can be left', async () => {
  const { server, store } = await openApp(makeTrip());
  navigationRef.navigate('ListInfo', { id: 'trip' });
  await screen.findByText('3 members');
  server.members.change('ana', { deleted_at: 1 });
  await pressLast('Leave list');
  await waitFor(() => pressAlertButton('Leave'));
  await screen.findByText("You've left Trip");
  expect(store.getState().lists.ids).toEqual([]);
});

test.each<
  [string, beneath: string[], meanwhile: (settlementId: string) => unknown, left: string[]]
>([
  ['somebody who has gone back to the list', [], () => navigationRef.goBack(), []],
  ['somebody who was filling in a form beneath it', ['CreateList'], () => {}, ['CreateList']],
  [
    'somebody who has opened a settlement, which they still have to pay',
    [],
    (settlementId) =>
      navigationRef.navigate('SettlementOverview', { listId: 'trip', settlementId }),
    ['SettlementOverview'],
  ],
])('leaving closes only the list for %s', async (_, beneath, meanwhile, left) => {
  const { server } = await openApp({ ...makeTrip(), expenses: [] });
  const settlement = settleList(server, 'trip', { time: 1 });
  const open = (name: string) => dispatchToRootStack(CommonActions.navigate(name, { id: 'trip' }));
  for (const name of [...beneath, 'List', 'ListInfo']) open(name);
  server.faults.push({ method: 'DELETE', path: '/api/members', delayMs: 300 });
  await pressLast('Leave list');
  await waitFor(() => pressAlertButton('Leave'));
  await waitFor(() => expect(server.faults).toEqual([]));
  meanwhile(settlement.id);

  await screen.findByText("You've left Trip");
  const routes = navigationRef.getRootState()?.routes.map(({ name }) => name);
  expect(routes).toEqual(['SignedIn', ...left]);
});
