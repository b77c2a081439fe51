import type { UnknownAction } from '@reduxjs/toolkit';
import { resetFinancialAccounts } from './slices/financialAccounts';
import { resetListBalances } from './slices/listBalances';
import { resetListMembers } from './slices/listMembers';
import { resetListSearchListItemContainers } from './slices/listSearchListItems';
import { resetListSettings } from './slices/listSettings';
import { resetListSettlementPreviews } from './slices/listSettlementPreviews';
import { resetListSettlements } from './slices/listSettlements';
import { resetLists } from './slices/lists';
import { resetSettings } from './slices/localSettings';
import { resetLocalSync } from './slices/localSync';
import { resetPaginationMetadata } from './slices/metadata';
import { resetMyBalances } from './slices/myBalances';
import { resetPayableItems } from './slices/payableItems';
import { resetPaymentItems } from './slices/paymentItems';
import { resetPublicProfileContainers } from './slices/publicProfiles';
import { resetSplitTemplates } from './slices/splitTemplates';
import { resetUser } from './slices/user';
import { resetListItems } from './transactions/listItems';
import type { AppThunk, RootState } from './types';

type Decision = 'kept' | { clearedBy: () => UnknownAction };

/** What a logout does to each slice. A new slice does not compile until it is listed here. */
const AT_LOGOUT: Record<keyof RootState, Decision> = {
  listBalances: { clearedBy: resetListBalances },
  listItems: { clearedBy: resetListItems },
  listMembers: { clearedBy: resetListMembers },
  listSettlements: { clearedBy: resetListSettlements },
  listSettings: { clearedBy: resetListSettings },
  splitTemplates: { clearedBy: resetSplitTemplates },
  lists: { clearedBy: resetLists },
  payableItems: { clearedBy: resetPayableItems },
  publicProfiles: { clearedBy: resetPublicProfileContainers },
  paymentItems: { clearedBy: resetPaymentItems },
  user: { clearedBy: resetUser },
  myBalances: { clearedBy: resetMyBalances },
  localSync: { clearedBy: resetLocalSync },
  financialAccounts: { clearedBy: resetFinancialAccounts },
  metadata: { clearedBy: resetPaginationMetadata },
  listSettlementPreviews: { clearedBy: resetListSettlementPreviews },
  listSearchListItems: { clearedBy: resetListSearchListItemContainers },
  localSettings: { clearedBy: resetSettings },

  // Shown to everybody, and fetched again only when they change.
  advertisement: 'kept',
  // Queued transactions carry their author's id and are sent when that user signs in again.
  listQueue: 'kept',
  // An invitation can be opened before signing in with the account that it is meant for.
  listInvite: 'kept',
  appSettings: 'kept',
  baseRates: 'kept',
  categories: 'kept',
  friends: 'kept',
};

/** Clears the account's data. React renders once, after the last slice is cleared. */
export function clearAccount(dispatch: (action: UnknownAction) => unknown) {
  for (const decision of Object.values(AT_LOGOUT)) {
    if (decision !== 'kept') dispatch(decision.clearedBy());
  }
}

/** Clears the account's data, and ends the requests and thunks that would bring it back. */
export const resetStoreThunk =
  (): AppThunk<void> =>
  (dispatch, _getState, { api }) => {
    clearAccount(dispatch);
    api.endSignIn();
  };
