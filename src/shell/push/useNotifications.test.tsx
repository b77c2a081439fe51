import { makeList, makeMember, makeMemberOf, makeUser } from '@server/store/records';
import { renderHook } from '@testing-library/react-native';
import { apiClient } from '@/api/apiClient';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { useNotifications } from './useNotifications';

const noor = makeUser();
const list = makeList();
const left = makeList();
const ben = makeMember({ list_id: list.id, nickname: 'Ben', user_id: 'ben' });

async function start() {
  const members = [makeMemberOf(list, noor), ben];
  const app = await startApp({ user: noor, lists: [list, left], members });
  return { ...app, ...renderHook(useNotifications, withStore(app.store)).result.current };
}

test("a message gets its sender's avatar, also when the member request returns 304", async () => {
  const { server, toInAppNotification } = await start();
  const message = {
    notification: { title: 'Weekend', body: 'Ben added "Tent"' },
    data: { list_id: list.id, actor_member_id: ben.id, fcm_options: { image: 'https://tent' } },
  };
  for (const _ of ['first', 'second']) {
    expect(await toInAppNotification(message)).toMatchObject({
      style: 'message',
      title: 'Weekend',
      body: 'Ben added "Tent"',
      avatar: { initials: 'B' },
      userId: 'ben',
      image: 'https://tent',
    });
  }
  expect(server.requests.map(({ status }) => status)).toEqual([200, 304]);
});

test.each([
  [
    'links to the list if the user is still a member',
    list.id,
    { route: 'List', params: { id: list.id } },
  ],
  ['has no route if the user was removed', left.id, undefined],
])('a "member removed" message %s', async (_, list_id, routeData) => {
  const { toInAppNotification } = await start();
  const data = { resource: 'member', action: 'delete', list_id };
  const notification = { body: 'Ben has left' };
  expect(await toInAppNotification({ notification, data })).toMatchObject({
    body: 'Ben has left',
    routeData,
  });
});

test.each([
  ['member', { list_id: list.id, actor_member_id: ben.id }, `/api/members/${ben.id}`],
  ['payment request', { single_payment_request_id: 'r' }, '/api/single_payment_requests/r'],
])("a failed look-up of the sender's %s shows no error", async (_, data, path) => {
  const { server, toInAppNotification } = await start();
  const showError = jest.fn();
  apiClient.onError = showError;
  server.faults.push({ path, status: 500 });
  expect(await toInAppNotification({ data })).toMatchObject({ avatar: null });
  expect(server.requests).toMatchObject([{ path, status: 500 }]);
  expect(showError).not.toHaveBeenCalled();
});

test('a single payment request marks the payments as stale', async () => {
  const { store, toInAppNotification } = await start();
  await toInAppNotification({ data: { resource: 'single_payment_request' } });
  expect(store.getState().localSync).toMatchObject({
    'payments-all': { needsSync: true },
    'payments-open': { needsSync: true },
  });
});
