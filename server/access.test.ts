import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { UnauthorizedError } from '@/api/errors';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@/testing/records';
import { startApp } from '@/testing/startApp';

const user = makeUser();
const list = makeList();
const ben = makeMember({ list_id: list.id, nickname: 'Ben' });
const lunch = makeExpense({
  list_id: list.id,
  payed_by_id: ben.id,
  shares: splitEqually(euros(1000), [ben.id]),
});

test.each([
  ['GET', `/lists/${list.id}`],
  ['PATCH', `/lists/${list.id}`],
  ['GET', `/lists/${list.id}/balance`],
  ['GET', `/lists/${list.id}/list_items`],
  ['POST', `/lists/${list.id}/invitations`],
  ['POST', `/lists/${list.id}/settles`],
  ['GET', `/members/${ben.id}`],
  ['DELETE', `/members/${ben.id}`],
  ['GET', `/expenses/${lunch.id}`],
  ['DELETE', `/expenses/${lunch.id}`],
  ['DELETE', `/expenses/${lunch.id}/image`],
])('%s %s is only for members of the list', async (method, path) => {
  await startApp({ user, lists: [list], members: [ben], expenses: [lunch] });
  const token = await apiClient.auth.refreshAccessToken();
  const headers = { Authorization: `Bearer ${token}` };
  expect((await fetch(apiClient.endpoint + path, { method, headers })).status).toBe(403);
});

test('lists and search show nothing of other people', async () => {
  await startApp({ user, lists: [list], members: [ben], expenses: [lunch] });
  expect((await apiCalls.getListsApi('lists', 1, 15, {})).data).toEqual([]);
  const found = await apiClient.get(`/list_items/search?filter[lists]=${list.id}`);
  expect((await found.json()).data).toEqual([]);
});

test('a member can be removed once their balance is zero', async () => {
  const own = makeMemberOf(list, user);
  const shared = { ...lunch, shares: splitEqually(euros(1000), [ben.id, own.id]) };
  await startApp({ user, lists: [list], members: [ben, own], expenses: [shared] });
  expect((await apiCalls.getListMemberApi(ben.id)).permissions?.delete).toBe(false);
  await expect(apiCalls.deleteListMemberApi(ben.id)).rejects.toThrow('balance');

  await apiCalls.deleteExpenseListItemContainerApi(lunch.id);
  const removed = await apiCalls.deleteListMemberApi(ben.id);
  expect(removed?.member.deleted_at).toEqual(expect.any(Number));
  await expect(apiCalls.updateListMember(ben.id, 'Benny')).rejects.toThrow(UnauthorizedError);
});
