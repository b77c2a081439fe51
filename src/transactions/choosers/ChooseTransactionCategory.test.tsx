import { makeList, makeMemberOf, makeUser } from '@server/store/records';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

test.each([
  ['no readable category', { data: [{ category: {} }] }],
  ['something else', { categories: [] }],
])('an answer with %s offers a retry', async (_, body) => {
  const user = makeUser();
  const list = makeList();
  const { server } = await openApp({ user, lists: [list], members: [makeMemberOf(list, user)] });
  server.faults.push({ path: '/api/categories', status: 200, body, times: 100 });
  const params = { backRoute: 'CreateTransaction' } as const;
  act(() => {
    navigationRef.navigate('Transaction', {
      listId: list.id,
      screen: 'ChooseTransactionCategory',
      params,
    });
  });
  const retry = await screen.findByRole('button', { name: 'Tap to retry' });
  server.faults.length = 0;
  fireEvent.press(retry);
  expect(await screen.findByText('Food and drinks')).toBeTruthy();
});
