/*
 * Runs the group screens inside the app against a test server. Tests seed records through
 * `openApp`, find rows and buttons by their accessible names, and read the result from the screen
 * or from what the server received and stored. A row's name carries its value, as in "Ben, 99x",
 * so finding a row also checks its multiplier. Changing `server` after the form has opened plays
 * the part of somebody else editing the same group, and `server.faults` sets the answer to a
 * coming request.
 */
import { makeList, makeMember, makeMemberOf, makeUser } from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { navigationRef } from '@/shell/routing/navigationRef';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { fetchAllListMembersThunk } from '../thunks';

const ana = makeUser();
const trip = makeList({ id: 'trip' });
const members = [
  makeMemberOf(trip, ana, { id: 'ana', nickname: 'Ana' }),
  makeMember({ list_id: trip.id, id: 'ben', nickname: 'Ben' }),
  makeMember({ list_id: trip.id, id: 'cleo', nickname: 'Cleo' }),
];

/**
 * Serves both as seed and as expected value. A factor is a whole number, while a percentage is a
 * fraction of 1, so 60.5% is written as 0.605.
 */
const share = (member_id: string, multiplier: number, type: 'factor' | 'percent' = 'factor') => ({
  share: { member_id, meta: { type, multiplier } },
});
/**
 * Ben starts at the upper bound, and the second share names an id that none of the `members` has.
 * Tests of the bound and of dropped members both build on this.
 */
const drivers: SplitTemplate['split_template'] = {
  id: 'drivers',
  list_id: trip.id,
  name: 'Drivers',
  share_type: 'factor',
  shares: [share('ben', 99), share('somebody who left', 1)],
};

/**
 * Waits until the button is there. A string has to match the whole name, so use a pattern such as
 * `/^Drivers/` where a count follows.
 */
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const type = async (name: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(name), text);

/**
 * Goes to the form by way of the list of groups, as a user does, and returns once the name field
 * is there. An `existing` group has to be called Drivers, because the button is found by that
 * name.
 */
async function openForm(form: 'new' | 'existing', group = drivers) {
  const { server, store } = await openApp({
    user: ana,
    lists: [trip],
    members,
    splitTemplates: form === 'new' ? [] : [group],
  });
  // Puts the members in the store first, since the form takes its rows from there once.
  await store.dispatch(fetchAllListMembersThunk(trip.id, false));
  navigationRef.navigate('ManageGroups', { listId: trip.id });
  if (form === 'new') await screen.findByText('No groups yet');
  await press(form === 'new' ? 'Create group' : /^Drivers/);
  await screen.findByLabelText('Group name');
  // `saved` is a function so that it reads the records when it is called, after the save, and not
  // when the form opens.
  return { server, saved: () => server.splitTemplates.where(() => true) };
}

const openScreen = () => navigationRef.getCurrentRoute()?.name;

test('Save says what is missing, then sends only the members who take part', async () => {
  const { saved } = await openForm('new');
  await press('Save');
  await screen.findByText('Please fill in a group name.');
  await screen.findByText('Please select at least one member.');

  // Cleo goes from 0 to 1 by a press on her multiplier, and Ana from 0 to 2 by two steps. Ben
  // stays at 0, so he must be missing from the saved shares.
  await type('Group name', 'Cooks');
  await press('Cleo, 0x');
  await press('Ana, +1');
  await press('Ana, +1');
  await screen.findByText('2 Group members');
  // The message has to go as soon as somebody is selected, without a second Save.
  expect(screen.queryByText('Please select at least one member.')).toBeNull();

  await press('Save');
  await screen.findByRole('button', { name: 'Cooks, 2 Group members' });
  // `toMatchObject` ignores extra fields but compares the length of arrays, so a third share or a
  // second group would fail here.
  expect(saved()).toMatchObject([{ name: 'Cooks', shares: [share('ana', 2), share('cleo', 1)] }]);
});

test('a group counts only the members who are still on the list', async () => {
  const { server, store } = await openApp({ user: ana, lists: [trip], members });
  await store.dispatch(fetchAllListMembersThunk(trip.id, false));
  // Cleo leaves after the store has fetched her, while the group still holds her share. Two shares
  // must therefore count as one member.
  server.members.change('cleo', { deleted_at: 1 });
  server.splitTemplates.put({ ...drivers, shares: [share('ben', 1), share('cleo', 1)] });
  navigationRef.navigate('ManageGroups', { listId: trip.id });
  expect(await screen.findByRole('button', { name: 'Drivers, 1 Group member' })).toBeVisible();
});

test('factors stay between 0 and 99, and a member who left is dropped', async () => {
  const { saved } = await openForm('existing');
  // Both presses run into a bound: 99 + 1 is cut to 99, and 0 − 1 is raised to 0.
  await press('Ben, +1');
  await press('Cleo, −1');
  // A press on the name adds a member who is at 0, so Ana goes to 1. The press on "1x" then takes
  // her back to 0 instead of on to 2.
  fireEvent.press(screen.getByText('Ana'));
  await press('Ana, 1x');
  await screen.findByRole('button', { name: 'Ana, 0x' });
  expect(screen.getByRole('button', { name: 'Cleo, 0x' })).toBeVisible();

  await press('Save');
  await screen.findByText('Group updated');
  expect(saved()).toMatchObject([{ id: 'drivers', shares: [share('ben', 99)] }]);
});

// Each row gives a label, an edit and the group expected afterwards. Changing only the name keeps
// the server's shares, less that of Dan, who is not on the list. Changing only the shares keeps
// the server's name "Cars" but sends the form's own shares, so Cleo ends at 1 and not at 3.
test.each([
  ['name', () => type('Group name', 'Pilots'), { name: 'Pilots', shares: [share('cleo', 3)] }],
  [
    'parts',
    () => press('Cleo, +1'),
    { name: 'Cars', shares: [share('ben', 99), share('cleo', 1)] },
  ],
])('a save that changes the %s keeps what somebody else has changed meanwhile', async (...row) => {
  const [, change, group] = row;
  const { server, saved } = await openForm('existing');
  const shares = [share('cleo', 3), share('dan', 1)];
  // Has to come after the form has opened, so that the form still holds the old name and shares.
  server.splitTemplates.put({ ...drivers, name: 'Cars', shares });
  await change();
  await press('Save');
  await screen.findByText('Group updated');
  expect(saved()).toMatchObject([group]);
});

test('a renamed group keeps a kind of shares that only the server knows', async () => {
  // The cast lets a value through that the type doesn't have. `toGroupValues` shows such a kind as
  // factors, hence "3x", but saving a new name must send the kind back unchanged.
  const share_type = 'nights' as 'factor';
  const shares = [share('ben', 3, share_type)];
  const { server } = await openForm('existing', { ...drivers, share_type, shares });
  await screen.findByRole('button', { name: 'Ben, 3x' });
  await type('Group name', 'Guests');
  const answer = { split_template: { ...drivers, name: 'Guests', share_type, shares } };
  // With status 200 this entry is no failure, but a prepared answer to the PUT. The check below
  // therefore reads the request and not the stored record.
  server.faults.push({ method: 'PUT', status: 200, body: answer });
  await press('Save');
  await screen.findByText('Group updated');

  const { body } = server.requests.find(({ method }) => method === 'PUT') ?? {};
  // If no PUT was sent, parsing the empty string throws, and the test fails.
  expect(JSON.parse(body ?? '')).toEqual({
    split_template: {
      name: 'Guests',
      share_type,
      shares_attributes: shares.map((one) => one.share),
    },
  });
});

test('the form waits for members who are not stored yet, also after a failure', async () => {
  const { server } = await openApp({ user: ana, lists: [trip], members });
  // The members are not fetched beforehand here, so the form has to do it. The first attempt gets
  // the 500, and the retry gets the members.
  server.faults.push({ path: '/api/lists/trip/members', status: 500 });
  navigationRef.navigate('CreateGroup', { listId: trip.id });
  await press('Tap to retry');
  expect(await screen.findByRole('button', { name: 'Cleo, 0x' })).toBeVisible();
});

test('a member who joined after the members were fetched stays in the group', async () => {
  const { server, store } = await openApp({ user: ana, lists: [trip], members });
  await store.dispatch(fetchAllListMembersThunk(trip.id, false));
  server.members.put(makeMember({ list_id: trip.id, id: 'dan', nickname: 'Dan' }));
  // The store holds three members but not Dan, whose id is in the group's shares.
  // `useGroupMembers` therefore starts as `loading` and fetches again before there are rows.
  server.splitTemplates.put({ ...drivers, shares: [share('dan', 2)] });
  navigationRef.navigate('ManageGroups', { listId: trip.id });
  await press(/^Drivers/);
  expect(await screen.findByRole('button', { name: 'Dan, 2x' })).toBeVisible();
});

async function splitBy(type: 'Shares' | 'Percentages') {
  await press(/^Split by/);
  fireEvent.press(await screen.findByRole('radio', { name: type }));
}

test('shares and percentages each keep what was entered', async () => {
  await openForm('existing');
  await splitBy('Shares');
  await press('Cleo, +1');
  await splitBy('Percentages');
  await press('Ana, 0%');
  await type('Ana, %', '60');

  // The 60% entered for Ana must not turn into a factor: she is still at 0x, while Ben's 99 and
  // Cleo's 1 are back. Returning to percentages then brings up the 60 again.
  await splitBy('Shares');
  await screen.findByRole('button', { name: 'Ana, 0x' });
  await screen.findByRole('button', { name: 'Ben, 99x' });
  await screen.findByRole('button', { name: 'Cleo, 1x' });
  await splitBy('Percentages');
  await screen.findByRole('button', { name: 'Ana, 60%' });
});

test('percentages start at 0, and the remainder completes the focused one', async () => {
  const { saved } = await openForm('existing');
  await splitBy('Percentages');
  await press('Ana, 0%');
  // The comma is a decimal separator here, so this counts as 0.605.
  await type('Ana, %', '60,5');
  await press('Ben, 0%');
  // `changeText` alone doesn't send a focus event, and the remainder goes to the focused field.
  fireEvent(await screen.findByLabelText('Ben, %'), 'focus');
  await type('Ben, %', '60');
  // 60.5 + 60 is 120.5, so 20.5 too much. With 6 the sum is 66.5, which leaves 33.5, and pressing
  // that raises Ben from 6 to 39.5, saved as 0.395.
  await screen.findByText('20.5% exceeded');
  await type('Ben, %', '6');
  await press('33.5% remaining');
  await screen.findByText('0% remaining');

  await press('Save');
  await screen.findByText('Group updated');
  expect(saved()).toMatchObject([
    {
      share_type: 'percent',
      shares: [share('ana', 0.605, 'percent'), share('ben', 0.395, 'percent')],
    },
  ]);
});

test('a failed save shows why, and keeps the form', async () => {
  const { server } = await openForm('existing');
  await type('Group name', 'Pilots');
  const body = { message: 'Invalid', errors: { members: ['Ben has left.'] } };
  // The two faults answer the two saves in this order: first a refusal with a reason, which
  // appears on the form, then a request that is cut off, which leads to an alert.
  server.faults.push({ method: 'PUT', status: 422, body }, { method: 'PUT', drop: 'request' });
  await press('Save');
  await screen.findByText('Ben has left.');

  await press('Save');
  await waitFor(() => expect(lastAlert().message).toMatch(/establish connection/));
  expect(screen.getByLabelText('Group name')).toHaveDisplayValue('Pilots');
});

test('a failed delete says so, and the group stays in the list', async () => {
  const { server } = await openForm('existing');
  server.faults.push({ method: 'DELETE', status: 500 });
  await press('Delete group');
  pressAlertButton('OK, remove!');
  await screen.findByText('Something went wrong');
  // Polls the route, because the way back to the list may finish later than the message appears.
  await waitFor(() => expect(openScreen()).toBe('ManageGroups'));
  expect(screen.getByRole('button', { name: /^Drivers/ })).toBeVisible();
});
