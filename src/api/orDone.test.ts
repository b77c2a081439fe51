import { hashPassword } from '@server/accounts/passwordHash';
import { addSingleRequest } from '@server/payables/singleRequests';
import { payablesOf } from '@server/payables/singleViews';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
} from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { isOnline } from '@/platform/device/connectivity';
import { startApp } from '@/testing/startApp';
import { apiCalls } from './apiCalls';
import { apiClient } from './apiClient';
import { SignedOutError, ZelvantoError } from './errors';
import { orDone } from './orDone';

const [ana, ben] = [makeUser(), makeUser()];
const trip = makeList();
const cleo = makeMember({ list_id: trip.id });
const dinner = makeExpense({ list_id: trip.id });
const google = { provider: 'google', id_token: 'token' } as const;

async function start() {
  const { server } = await startApp({
    user: ana,
    users: [ben],
    lists: [trip],
    members: [makeMemberOf(trip, ana), cleo],
    expenses: [dinner],
  });
  server.accounts.change(ana.id, { password_hash: await hashPassword('old-password') });
  server.identities.put({
    id: google.id_token,
    provider: google.provider,
    email: 'ana@example.com',
    first_name: 'Ana',
    last_name: 'K',
    expires_at: Number.MAX_SAFE_INTEGER,
  });
  return server;
}
type Server = Awaited<ReturnType<typeof start>>;

const changePassword = () => apiCalls.changePasswordApi(ana.id, 'old-password', 'new-password');

const connectEarlier = (server: Server, user_id: string, email: string) =>
  server.connectedAccounts.put({ id: email, provider: 'google', email, user_id });

const PRESSES: [string, (server: Server) => Promise<unknown>][] = [
  ['change the password', changePassword],
  ['connect a Google account', () => apiCalls.connectOauthAccount(google)],
  [
    'disconnect a Google account',
    (server) => {
      const { id } = connectEarlier(server, ana.id, 'ana@example.com');
      return apiCalls.disconnectOauthAccount(id, 'old-password');
    },
  ],
  ['remove a member', () => apiCalls.deleteListMemberApi(cleo.id)],
  ['delete a transaction', () => apiCalls.deleteExpenseListItemContainerApi(dinner.id)],
  [
    'decline a share of a request',
    (server) => {
      const share = { splitted_user_id: ana.id, splitted_user_nickname: 'Ana', amount: euros(500) };
      const { id } = addSingleRequest(server, ben, {}, [share]);
      return apiCalls.cancelSinglePayableApi(payablesOf(server, id)[0]?.id ?? '');
    },
  ],
];

/** Resolves if nobody is told about a refusal, the app-wide error handler neither. */
async function expectSuccess(press: Promise<unknown>) {
  const onError = jest.fn();
  apiClient.onError = onError;
  await press;
  expect(onError).not.toHaveBeenCalledWith(expect.any(ZelvantoError), expect.anything());
}

/** Meets the next change, whichever method it has. */
const failNextChange = ({ faults }: Server, fault: Omit<Fault, 'method'>) =>
  faults.push(...['POST', 'PATCH', 'DELETE'].map((method) => ({ ...fault, method })));

describe.each(PRESSES)('a press to %s', (_, press) => {
  test('succeeds although the response is lost', async () => {
    const server = await start();
    failNextChange(server, { drop: 'answer' });
    await expectSuccess(press(server));
  });

  test('succeeds although the browser repeats the request', async () => {
    const server = await start();
    const send = globalThis.fetch;
    const repeat = jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
      if (init?.method !== 'GET') {
        repeat.mockRestore();
        await send(url, init);
      }
      return send(url, init);
    });
    await expectSuccess(press(server));
  });

  test('fails with the reason when it is refused', async () => {
    const server = await start();
    failNextChange(server, { status: 422, body: { message: 'No.' } });
    await expect(press(server)).rejects.toThrow('No.');
  });
});

test("a Google account that is somebody else's is refused, also beside one that is connected", async () => {
  const server = await start();
  connectEarlier(server, ana.id, 'ana@work.example.com');
  connectEarlier(server, ben.id, 'ana@example.com');
  await expect(apiCalls.connectOauthAccount(google)).rejects.toThrow('already connected');
});

test('nothing is looked up after a sign-out, and no reason is given', async () => {
  const server = await start();
  server.faults.push({ delayMs: 100, status: 422, body: { message: 'No.' } });
  const press = changePassword();
  setTimeout(() => apiClient.endSignIn(), 50);
  await expect(press).rejects.toThrow(SignedOutError);
  expect(server.requests).toHaveLength(1);
});

test('nothing is looked up without a connection', async () => {
  jest.mocked(isOnline).mockResolvedValueOnce(false);
  const findDone = jest.fn();
  await expect(orDone(Promise.reject(new Error('lost')), findDone)).rejects.toThrow('lost');
  expect(findDone).not.toHaveBeenCalled();
});

test('a failure is told after 5 seconds even if the look has not ended', async () => {
  jest.useFakeTimers();
  const told = jest.fn();
  orDone(Promise.reject(new Error('lost')), () => new Promise(() => {})).catch(told);
  await jest.advanceTimersByTimeAsync(4999);
  expect(told).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(told).toHaveBeenCalledWith(new Error('lost'));
  jest.useRealTimers();
});
