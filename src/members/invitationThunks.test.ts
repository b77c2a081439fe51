/*
 * Checks which outcome a pending invitation token leads to, and whether the token is still pending
 * afterwards. `start` builds an app with one user, one list and one invitation, and each case
 * states only where it differs from a plain link. The first table holds final outcomes, which
 * clear the token, and the second those that keep it for another attempt.
 */
import { makeList, makeMember, makeMemberOf, makeUser } from '@server/store/records';
import type { Invitation } from '@server/store/rows';
import type { Fault } from '@server/testing/controls';
import type { User } from '@/api/records/users';
import { addOrUpdateInviteToken } from '@/state/slices/listInvite';
import { startApp } from '@/testing/startApp';
import { listInvitationTokenThunk, InvitationOperation as Op } from './invitationThunks';

const bo = makeUser({ email: 'bo@example.com' });
const trip = makeList({ id: 'trip' });
/**
 * In seconds, like `expires_at`. `hasExpired` multiplies it to 1,000,000 ms, which is minutes into
 * 1970.
 */
const LONG_AGO = 1000;

type Case = Partial<Invitation> & { user?: User; isMember?: boolean; fault?: Fault };

async function start({ user = bo, isMember, fault, ...fields }: Case) {
  const link = { id: 'token', list_id: trip.id, member_id: null, email: null, expires_at: null };
  const { server, store } = await startApp({
    user,
    lists: [trip],
    members: [isMember ? makeMemberOf(trip, user) : makeMember({ list_id: trip.id })],
    invitations: [{ ...link, ...fields }],
  });
  // Added after the start, so that no request made while starting can use it up.
  if (fault) server.faults.push(fault);
  store.dispatch(addOrUpdateInviteToken({ token: 'token' }));
  return store;
}

// The list's member gets `RedirectList` in spite of the expired link, because membership is
// checked before the expiry. An `expires_at` of 0 is falsy and so never expires.
test.each<[string, Case, number]>([
  ['a link', {}, Op.RedirectListJoin],
  ['a link that expires at 0, which is never', { expires_at: 0 }, Op.RedirectListJoin],
  ['an unknown token', { id: 'other' }, Op.Expired],
  ['an expired link of the user’s list', { expires_at: LONG_AGO, isMember: true }, Op.RedirectList],
  ['an expired mail to somebody else', { expires_at: LONG_AGO, email: 'a@b.nl' }, Op.Expired],
  ['a mail to the user', { email: bo.email }, Op.Accepted],
  [
    'a refused acceptance',
    { email: bo.email, fault: { method: 'PATCH', status: 404 } },
    Op.Expired,
  ],
])('%s is final', async (_, given, op) => {
  const store = await start(given);
  expect(await store.dispatch(listInvitationTokenThunk('token'))).toMatchObject({ op });
  expect(store.getState().listInvite.token).toBeNull();
});

// A 404 on accepting is final in the table above, but a 503 or a lost request says nothing about
// the invitation, so the token stays. Addresses are compared exactly, which makes "Bo@" differ
// from "bo@".
test.each<[string, Case, number]>([
  ['the account is not confirmed', { user: { ...bo, state: 'new' } }, Op.RedirectLogin],
  ['the address differs in case', { email: 'Bo@example.com' }, Op.VerifyOtherEmail],
  ['the invitation fails to load', { fault: { path: '/api/invitations', status: 503 } }, Op.Error],
  ['the list fails to load', { fault: { path: '/api/lists', status: 503 } }, Op.Error],
  [
    'accepting is cut off',
    { email: bo.email, fault: { method: 'PATCH', drop: 'request' } },
    Op.Error,
  ],
])('the token stays pending when %s', async (_, given, op) => {
  const store = await start(given);
  expect(await store.dispatch(listInvitationTokenThunk('token'))).toMatchObject({ op });
  expect(store.getState().listInvite.token).toBe('token');
});

test('a link that is opened meanwhile stays pending', async () => {
  const store = await start({});
  // Not awaited yet, so that the newer token arrives while the first is being decided. Joining is
  // a final outcome, and without the comparison in `forgetInvitationThunk` it would delete the
  // newer token.
  const decided = store.dispatch(listInvitationTokenThunk('token'));
  store.dispatch(addOrUpdateInviteToken({ token: 'newer' }));
  await decided;
  expect(store.getState().listInvite.token).toBe('newer');
});
