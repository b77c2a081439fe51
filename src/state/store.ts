import { combineReducers, configureStore, type Reducer } from '@reduxjs/toolkit';
import { setAutoFreeze } from 'immer';
import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { type Persistor, persistStore, restorable } from './persistence/persistence';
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

// The serializable and immutable checks are off: they take seconds per dispatch with a full store.
export const createStore = <State>(reducer: Reducer<State>) =>
  configureStore({
    reducer,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({
        thunk: { extraArgument: { ...apiCalls, api: apiClient } },
        serializableCheck: false,
        immutableCheck: false,
      }),
  });

export function makeStore({ persist = true } = {}) {
  const store = createStore(persist ? restorable(rootReducer) : rootReducer);
  const persistor: Persistor | null = persist ? persistStore(store) : null;
  return { ...store, persistor };
}

export type AppStore = ReturnType<typeof makeStore>;
