import { combineReducers, configureStore, type Reducer, Tuple } from '@reduxjs/toolkit';
import { setAutoFreeze } from 'immer';
import { withDroppableCache } from './dropCache';
import { persistStore, restorable } from './persistence/persistence';
import { combinePersistors } from './persistence/persistor';
import { persistQueue, type QueueStorage, queueInMemory } from './persistence/queueStorage';
import { persistUser } from './persistence/userStorage';
import { sharedChanges } from './sharedChanges';
import { signInThunks } from './signInThunks';
import { advertisementReducer } from './slices/advertisement';
import { appSettingsReducer } from './slices/appSettings';
import { baseRatesReducer } from './slices/baseRates';
import { categoriesReducer } from './slices/categories';
import { financialAccountsReducer } from './slices/financialAccounts';
import { friendsReducer } from './slices/friends';
import { listBalancesReducer } from './slices/listBalances';
import { listInviteReducer } from './slices/listInvite';
import { listMembersReducer } from './slices/listMembers';
import { listSearchListItemsReducer } from './slices/listSearchListItems';
import { listSettingsReducer } from './slices/listSettings';
import { listSettlementPreviewsReducer } from './slices/listSettlementPreviews';
import { listSettlementsReducer } from './slices/listSettlements';
import { listsReducer } from './slices/lists';
import { localSettingsReducer } from './slices/localSettings';
import { localSyncReducer } from './slices/localSync';
import { metadataReducer } from './slices/metadata';
import { myBalancesReducer } from './slices/myBalances';
import { payableItemsReducer } from './slices/payableItems';
import { paymentItemsReducer } from './slices/paymentItems';
import { publicProfilesReducer } from './slices/publicProfiles';
import { splitTemplatesReducer } from './slices/splitTemplates';
import { userReducer } from './slices/user';
import { listItemsReducer } from './transactions/listItems';
import { listQueueReducer } from './transactions/listQueue';
import type { RootState } from './types';

// Immer's auto-freeze walks a whole slice at its first change: 100 ms with 20,000 items.
setAutoFreeze(process.env.NODE_ENV !== 'production');

export const rootReducer = combineReducers({
  lists: listsReducer,
  listMembers: listMembersReducer,
  listBalances: listBalancesReducer,
  listSettings: listSettingsReducer,
  listItems: listItemsReducer,
  listQueue: listQueueReducer,
  listInvite: listInviteReducer,
  listSettlements: listSettlementsReducer,
  listSettlementPreviews: listSettlementPreviewsReducer,
  listSearchListItems: listSearchListItemsReducer,
  baseRates: baseRatesReducer,
  localSync: localSyncReducer,
  appSettings: appSettingsReducer,
  localSettings: localSettingsReducer,
  payableItems: payableItemsReducer,
  paymentItems: paymentItemsReducer,
  publicProfiles: publicProfilesReducer,
  user: userReducer,
  myBalances: myBalancesReducer,
  metadata: metadataReducer,
  financialAccounts: financialAccountsReducer,
  friends: friendsReducer,
  categories: categoriesReducer,
  splitTemplates: splitTemplatesReducer,
  advertisement: advertisementReducer,
});

export function createStore(reducer: Reducer<RootState>, persist = false) {
  let queue: QueueStorage;
  const store = configureStore({
    reducer: withDroppableCache(reducer),
    // Without the serializable and immutable checks: they take seconds with a full store.
    middleware: () =>
      new Tuple(
        signInThunks(() => queue),
        sharedChanges,
      ),
  });
  queue = queueInMemory(store);
  if (!persist) return { ...store, persistor: null };

  const cache = persistStore(store);
  const storedQueue = persistQueue(store, cache.restored);
  const user = persistUser(store, cache.restored);
  queue = storedQueue;
  return { ...store, persistor: combinePersistors([cache, storedQueue, user]) };
}

export const makeStore = ({ persist = true } = {}) =>
  createStore(persist ? restorable(rootReducer) : rootReducer, persist);

export type AppStore = ReturnType<typeof makeStore>;
