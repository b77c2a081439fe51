import { settleList } from '@server/settlement/settleList';
import { fill } from '@server/store/database';
import { makeList, makeMember, makeMemberOf, makeUser } from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openUrl } from '@/platform/links/openUrl';
import { navigationRef } from '@/shell/routing/navigationRef';
import { pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { makeTrip } from '@/testing/trip';
import { getFriendsThunk } from '../friends';
import { fetchAllListMembersThunk } from '../thunks';

const ana = makeUser();
const mila = makeUser({ first_name: 'Mila', last_name: 'Novak' });
const noah = makeUser({ first_name: 'Noah', last_name: 'Berg' });
const [trip, home] = [makeList({ id: 'trip', name: 'Trip' }), makeList()];

const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role, { name, disabled: false }));
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);
const expectScreen = (name: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));

/** Ana's friends are Noah, who is on the list, and Mila, who is not. */
async function openSettings() {
  const { server, store } = await openApp({
    user: ana,
    users: [mila, noah],
    lists: [trip, home],
    members: [
      ...[ana, noah].map((user) => makeMemberOf(trip, user)),
      ...[ana, mila].map((user) => makeMemberOf(home, user)),
      makeMember({ list_id: trip.id, id: 'ben', nickname: 'Ben' }),
    ],
  });
  navigationRef.navigate('ListInfo', { id: trip.id });
  await screen.findByText('3 members');
  const sent = (method: string, path: string) =>
    server.requests.filter((request) => request.method === method && request.path.includes(path));
  return { server, store, sent };
}

describe('adding members', () => {
  const refusal = { method: 'POST', path: '/api/lists/trip/members', status: 500 } as const;

  test('only friends: they are on the list at once', async () => {
    await openSettings();
    await press('Add members');
    expect(await screen.findByRole('checkbox', { name: /Noah Berg/ })).toBeDisabled();
    await press('Mila Novak', 'checkbox');
    await press('Add members');
    await screen.findByText('Members added');
    await screen.findByText('4 members');
  });

  test('nobody could be added: a failure, not "Members added", and the picks stay', async () => {
    const { server } = await openSettings();
    await press('Add members');
    await press('Mila Novak', 'checkbox');
    server.faults.push(refusal);
    await press('Add members');
    await screen.findByText('Something went wrong');
    expect(screen.queryByText('Members added')).toBeNull();

    await press('Add members');
    await screen.findByText('4 members');
  });

  test('one of two fails: it is reported, and the other can be invited', async () => {
    const { server } = await openSettings();
    await press('Add members');
    await press('Mila Novak', 'checkbox');
    await type('Member name', 'Ben');
    await press('Add `Ben`');
    server.faults.push(refusal);
    await press('Add members');
    await screen.findByText('Something went wrong');
    await expectScreen('InviteListMembers');
    await screen.findByText('Ben 2');
  });

  test('a name that is still in the field is added too, also as the only one', async () => {
    const { server } = await openSettings();
    await press('Add members');
    await type('Member name', 'Tom');
    await press('Add members');
    await expectScreen('InviteListMembers');
    expect(server.members.where().at(-1)?.nickname).toBe('Tom');
  });

  test('a name in the field that a friend matches is not added without a choice', async () => {
    const { sent } = await openSettings();
    await press('Add members');
    await press('Mila Novak', 'checkbox');
    await type('Member name', 'Noa');
    await press('Add members');
    await screen.findByText('Noah Berg');
    await press('Add `Noa`');
    expect(sent('POST', '/members')).toHaveLength(0);

    await press('Add members');
    await expectScreen('InviteListMembers');
    expect(sent('POST', '/members')).toHaveLength(2);
  });

  test('who is added by email is not added again, and the others stay picked', async () => {
    const { server } = await openSettings();
    await press('Add members');
    await press('Mila Novak', 'checkbox');
    await type('Member name', 'Tom');
    await press('Add via email');
    await type('Name', 'Tom');
    await type('Email (optional)', 'tom@example.com');
    await press('Done');
    await expectScreen('AddListMembers');
    expect(await screen.findByLabelText('Member name')).toHaveDisplayValue('');
    await press('Add members');
    await screen.findByText('5 members');
    expect(server.members.where(({ list_id }) => list_id === trip.id).slice(-2)).toMatchObject([
      { nickname: 'Tom', email: 'tom@example.com' },
      { user_id: mila.id },
    ]);
  });

  test('a search that fails can be repeated, instead of looking like no match', async () => {
    const { server } = await openSettings();
    await press('Add members');
    await screen.findByText('Mila Novak');
    server.faults.push({ path: '/api/friends?filter', status: 500 });
    await type('Member name', 'mil');
    await press('Tap to retry');
    await screen.findByText('Mila Novak');
  });

  test('blanks are no name, and a search is trimmed and in lower case', async () => {
    const { sent } = await openSettings();
    await press('Add members');
    await type('Member name', ' MIL ');
    await screen.findByRole('button', { name: /^Add `/ });
    await waitFor(() => expect(sent('GET', '=mil&')).toHaveLength(1));
    await type('Member name', '   ');
    await screen.findByText('Noah Berg');
    expect(screen.queryByRole('button', { name: /^Add `/ })).toBeNull();
  });
});

test('friends who joined after the last visit show up, never "no contacts yet"', async () => {
  const { server, store } = await openApp({ user: ana, users: [mila], lists: [trip] });
  await store.dispatch(getFriendsThunk('', 1));
  fill(server, { members: [makeMemberOf(trip, mila)] });
  navigationRef.navigate('DirectPay', { screen: 'ChooseBeneficiary' });
  const first = await screen.findByText(/Mila Novak|no Zelvanto contacts/);
  expect(first).toHaveTextContent('Mila Novak');
});

test('somebody who has been seen on a list is among the contacts at once', async () => {
  const { server, store } = await openSettings();
  await store.dispatch(getFriendsThunk('', 1));
  const zoe = makeUser({ first_name: 'Zoe', last_name: 'Aydin' });
  fill(server, { users: [zoe], members: [makeMemberOf(trip, zoe)] });
  await store.dispatch(fetchAllListMembersThunk(trip.id, false));
  navigationRef.navigate('DirectPay', { screen: 'ChooseBeneficiary' });
  // Contacts that count as fresh are fetched after 5.5 s, when a new row would move under the finger.
  await screen.findByText('Zoe Aydin', {}, { timeout: 5000 });
});

test('a failed rename keeps the typed name, and blanks cannot be saved', async () => {
  const { server } = await openSettings();
  await press('Ben');
  await type('Name', '  ');
  await screen.findByText('Please fill in a name.');
  await type('Name', 'Benji');
  server.faults.push({ method: 'PATCH', path: '/api/members', drop: 'request' });
  await press('Save');
  await screen.findByText("Can't establish connection.");
  await press('Save');
  await expectScreen('ListInfo');
  expect(server.members.get('ben').nickname).toBe('Benji');
});

test('the page of a member stays when somebody else removes them', async () => {
  const { server, store } = await openSettings();
  await press('Ben');
  await type('Name', 'Benji');
  server.members.change('ben', { deleted_at: 1 });
  await store.dispatch(fetchAllListMembersThunk(trip.id, false));
  expect(await screen.findByDisplayValue('Benji')).toBeVisible();
  await press('Remove from list');
  await expectScreen('ListInfo');
});

test('a member can be removed right after somebody else has settled the list', async () => {
  const { server } = await openApp(makeTrip());
  navigationRef.navigate('ListInfo', { id: 'trip' });
  await press('Ben');
  await screen.findByText('Remove from list');
  settleList(server, 'trip');
  await press('Remove from list');
  await waitFor(() => pressAlertButton('OK, remove!'));
  await screen.findByText('Member deleted');
});

test('one invitation serves every share of a screen', async () => {
  const { sent } = await openSettings();
  for (const shares of [1, 2]) {
    await press('Invite via WhatsApp');
    await waitFor(() => expect(openUrl).toHaveBeenCalledTimes(shares));
  }
  const url = new URL(jest.mocked(openUrl).mock.lastCall?.[0] ?? '');
  expect(url.searchParams.get('text')).toMatch(/list Trip by following this link: http\S+$/);
  expect(sent('POST', '/invitations')).toHaveLength(1);
});

test('a double press archives the list once', async () => {
  const { sent } = await openSettings();
  const row = await screen.findByRole('button', { name: 'Archive' });
  fireEvent.press(row);
  fireEvent.press(row);
  await screen.findByRole('button', { name: 'Unarchive' });
  expect(sent('PATCH', '/members/')).toHaveLength(1);
});
