/*
 * Drives the app against a test server to check how an invitation is opened, kept, refused and
 * accepted, and which screen wins when several are waiting. `open` starts the app with one list,
 * its members and two invitations, `follow` navigates to an invitation by its token, and `press`
 * and `expectScreen` wait for the interface to catch up. Entries in `server.faults` make requests
 * fail. The tests then look at the screen, the token in the store and the server's records.
 */
import { makeList, makeMember, makeUser } from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { User } from '@/api/records/users';
import { showPlatformAlert } from '@/platform/views/alert';
import { navigationRef } from '@/shell/routing/navigationRef';
import { keepPath } from '@/state/slices/listInvite';
import { updateUser } from '@/state/slices/user';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

const bo = makeUser();
const trip = makeList({ id: 'trip', name: 'Trip' });
const link = { id: 'link', list_id: trip.id, member_id: null, email: null, expires_at: null };
/**
 * Differs from `link` by naming an address. The test about another address needs this to differ
 * from Bo's own.
 */
const mail = { ...link, id: 'mail', email: 'other@example.com' };

/**
 * Each name is both id and nickname, so `server.members.get('Guest')` finds the member shown as
 * Guest. The default names are unsorted and mix upper and lower case, which gives the sorting
 * something to do.
 */
const open = (user: User | null, names = ['host', 'Guest', 'driver']) =>
  openApp({
    user,
    lists: [trip],
    members: names.map((id) => makeMember({ list_id: trip.id, id, nickname: id })),
    invitations: [link, mail],
  });
const follow = (listInviteToken: string) =>
  navigationRef.navigate('InvitationList', { listInviteToken });
/**
 * Asking for `disabled: false` makes the press wait until the button or radio can react.
 */
const press = async (name: string, role = 'button') =>
  fireEvent.press(await screen.findByRole(role, { name, disabled: false }));
const expectScreen = (name: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));

test('signed out, an invitation that fails to load is kept and can be tried again', async () => {
  const { server, store } = await open(null);
  // The fault is used up by the first request, so the retry below gets through.
  server.faults.push({ path: '/api/invitations', status: 503 });
  follow('link');
  await screen.findByText('We can’t connect.');
  // A failed load keeps the token, unlike the refusal in the next test, which leaves it null.
  await waitFor(() => expect(store.getState().listInvite.token).toBe('link'));
  await press('Tap to retry');
  await screen.findByText('You’re invited to join the list:');
});

test('signed out, a refused invitation is expired and not kept', async () => {
  const { store } = await open(null);
  follow('unknown');
  await screen.findByText('The invitation to join the list has expired.');
  expect(store.getState().listInvite.token).toBeNull();
});

test('a failed join keeps the choice, and the next try takes that place', async () => {
  const { server } = await open(bo);
  follow('link');
  // Picking this place first shows that the later press on Guest replaces a choice.
  await press('Join as new member', 'radio');
  // The order ignores case. By character codes Guest would come first, since capitals precede
  // small letters.
  expect(screen.getAllByText(/^(host|Guest|driver)$/).map(({ props }) => props.children)).toEqual([
    'driver',
    'Guest',
    'host',
  ]);
  await press('Guest', 'radio');
  // The request is lost before the server acts on it. Nothing is picked again before the second
  // press, so Guest's `user_id` shows that the choice outlived the failure.
  server.faults.push({ method: 'PATCH', path: '/api/invitations', drop: 'request' });
  await press('Join list');
  await screen.findByText("Can't establish connection.");
  await press('Join list');
  await screen.findByText('Welcome to the list: Trip!');
  expect(server.members.get('Guest').user_id).toBe(bo.id);
  // The join screen is gone from the stack, as the list has replaced it.
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual([
    'SignedIn',
    'List',
  ]);
});

test('a place that somebody else has taken meanwhile is no longer offered', async () => {
  const { server } = await open(bo);
  follow('link');
  await press('Guest', 'radio');
  // The place is taken on the server after the screen has loaded it, so the app sends a choice
  // that is out of date.
  server.members.change('Guest', { user_id: 'ada', invitation: null });
  await press('Join list');
  await screen.findByText('Somebody else has taken this place.');
  // The refusal makes the screen fetch the invitation again, and the taken place drops out of the
  // candidates.
  await waitFor(() => expect(screen.queryByRole('radio', { name: 'Guest' })).toBeNull());
  await press('driver', 'radio');
  await press('Join list');
  await screen.findByText('Welcome to the list: Trip!');
});

test('an invitation by email still works after its member has been removed', async () => {
  // The user's address matches the invitation, so the welcome comes without an alert to answer or
  // a place to pick.
  const { server } = await open({ ...bo, email: mail.email });
  server.invitations.change('mail', { member_id: 'Guest' });
  server.members.change('Guest', { deleted_at: 1 });
  follow('mail');
  await screen.findByText('Welcome to the list: Trip!');
});

test('with no place to take, the user can join at once', async () => {
  // With no members there are no radios, and the join button is enabled from the start.
  await open(bo, []);
  follow('link');
  await press('Join list');
  await screen.findByText('Welcome to the list: Trip!');
});

test('a second Noah joins under his full name', async () => {
  // The nickname Noah is taken, so the last name is added to the first: Noah becomes Noah Berg.
  const { server } = await open({ ...bo, first_name: 'Noah', last_name: 'Berg' }, ['Noah']);
  follow('link');
  await press('Join as new member', 'radio');
  await press('Join list');
  await screen.findByText('Welcome to the list: Trip!');
  expect(server.members.where().map(({ nickname }) => nickname)).toEqual(['Noah', 'Noah Berg']);
});

// The number is how many memberships Bo has in the end. Both answers clear the kept token.
test.each([
  ['OK', 1],
  ['Cancel', 0],
])('an invitation to another address is pending until "%s"', async (answer, memberships) => {
  const { server, store } = await open(bo);
  follow('mail');
  await waitFor(() => expect(lastAlert().message).toContain(mail.email));
  expect(store.getState().listInvite.token).toBe('mail');
  pressAlertButton(answer);
  await waitFor(() => expect(store.getState().listInvite.token).toBeNull());
  expect(server.members.where(({ user_id }) => user_id === bo.id)).toHaveLength(memberships);
});

test('an invitation that fails to load alerts once, and opens as soon as it loads', async () => {
  const { server, store } = await open(bo);
  const tries = () => server.requests.filter(({ path }) => path === '/api/invitations/link').length;
  // Leaves the lists and comes back, which starts another try. Waiting for the account screen in
  // between makes sure that the lists were really left.
  const returnToLists = async () => {
    navigationRef.navigate('SignedIn', { screen: 'Account' });
    await expectScreen('Account');
    navigationRef.navigate('SignedIn', { screen: 'List' });
  };
  // Two of the three tries fail: the one from `follow` and the one after the first return. The
  // third loads and opens the join screen.
  server.faults.push({ path: '/api/invitations', status: 503, times: 2 });
  follow('link');
  await waitFor(() => expect(lastAlert().title).toBe('Oops...'));
  pressAlertButton('Ok, got it!');
  // Forgets the first alert, so the check at the end covers the two returns alone.
  jest.mocked(showPlatformAlert).mockClear();

  await returnToLists();
  await waitFor(() => expect(tries()).toBe(2));
  await returnToLists();
  await expectScreen('JoinList');
  expect(showPlatformAlert).not.toHaveBeenCalled();
  expect(store.getState().listInvite.token).toBeNull();
});

test('a recent intent URL is followed once', async () => {
  // `Date.now()` counts milliseconds and this field seconds, hence the division by 1000.
  const intent = { intent_url: '/en/lists/link', intent_url_updated_at: Date.now() / 1000 };
  const { server, store } = await open({ ...bo, ...intent });
  await expectScreen('JoinList');
  // The URL is cleared on the server as well as in the store, so a later start doesn't follow it
  // again.
  expect(server.users.get(bo.id).intent_url).toBeNull();
  expect(store.getState().user.intent_url).toBeNull();
});

test.each([
  ['an older intent URL', -10, 'PaymentRequestDetail'],
  ['a newer intent URL', 10, 'JoinList'],
])('a link opened before the sign-in and %s: the latest wins', async (_, seconds, name) => {
  // The path is kept at about the present moment, so -10 seconds makes the intent URL the older of
  // the two and +10 the newer.
  const intent_url_updated_at = Date.now() / 1000 + seconds;
  const { server, store } = await open({ ...bo, state: 'new' });
  const intent = { intent_url: '/en/lists/link', intent_url_updated_at };
  // A 404 would close the screen, perhaps before the test looks.
  server.faults.push({ path: '/api/payment_requests/1', status: 500, times: 99 });
  store.dispatch(keepPath('/payment_requests/1'));
  store.dispatch(updateUser(server.users.change(bo.id, { ...intent, state: 'confirmed' })));
  navigationRef.navigate('SignedIn', { screen: 'Account' });
  await expectScreen('Account');
  navigationRef.navigate('SignedIn', { screen: 'List' });
  await expectScreen(name);
  // Whichever wins, the other is dropped too: no intent URL is left on the server and nothing is
  // kept in the store.
  expect(server.users.get(bo.id).intent_url).toBeNull();
  expect(store.getState().listInvite).toEqual({ token: null });
});

test('with nothing else waiting, the payment onboarding opens and is counted', async () => {
  const { server } = await open({ ...bo, payment_onboarding_times_viewed: 0 });
  await expectScreen('PaymentOnboarding');
  expect(server.users.get(bo.id).payment_onboarding_times_viewed).toBe(1);
});

test('the pressed row is busy while the link to share is fetched, also before a failure', async () => {
  const { server } = await openApp({ lists: [trip] });
  const row = (name: string, busy: boolean) => screen.findByRole('button', { name, busy });
  navigationRef.navigate('ListInfo', { id: trip.id });
  await row('Share list invitation', false);
  // The delay holds the request open long enough for the busy row to be seen, before the 503 ends
  // it.
  server.faults.push({ method: 'POST', path: '/api/lists/trip/inv', delayMs: 200, status: 503 });
  await press('Share list invitation');
  await row('Share list invitation', true);
  await row('Invite via WhatsApp', false);
  await screen.findByText("Can't establish connection.");
  await row('Share list invitation', false);
});
