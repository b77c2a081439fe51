import { makeExpense, makeList, makeUser } from '@server/store/records';
import { act, renderHook } from '@testing-library/react-native';
import { withStore } from '@/testing/withStore';
import { updateAppSettings } from './slices/appSettings';
import { addOrUpdateInviteToken } from './slices/listInvite';
import { upsertList } from './slices/lists';
import { updateUser } from './slices/user';
import { makeStore } from './store';
import { upsertListItem } from './transactions/listItems';
import { addListQueueEdit } from './transactions/listQueue';
import { useStore } from './useStore';

test('a logout clears the account data but keeps the offline queue', () => {
  const store = makeStore({ persist: false });
  const before = store.getState();
  store.dispatch(updateUser(makeUser()));
  store.dispatch(upsertList({ container: { list: makeList(), permissions: {} } }));
  store.dispatch(upsertListItem({ expense: makeExpense(), permissions: {} }));
  store.dispatch(addListQueueEdit({ queue_id: '1' } as never));
  store.dispatch(addOrUpdateInviteToken({ token: 'welcome' }));
  store.dispatch(updateAppSettings({ theme: 'dark' }));
  const { listQueue, listInvite, appSettings } = store.getState();

  const { result } = renderHook(useStore, withStore(store));
  act(result.current.resetStore);
  expect(store.getState()).toEqual({ ...before, listQueue, listInvite, appSettings });
});
