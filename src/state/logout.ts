import { resetAdvertisement } from './slices/advertisement';
import { resetFinancialAccounts } from './slices/financialAccounts';
import { resetListBalances } from './slices/listBalances';
import { resetListMembers } from './slices/listMembers';
import { resetListSettings } from './slices/listSettings';
import { resetListSettlementPreviews } from './slices/listSettlementPreviews';
import { resetListSettlements } from './slices/listSettlements';
import { resetLists } from './slices/lists';
import { resetLocalSync } from './slices/localSync';
import { resetPaginationMetadata } from './slices/metadata';
import { resetMyBalances } from './slices/myBalances';
import { resetPayableItems } from './slices/payableItems';
import { resetPaymentItems } from './slices/paymentItems';
import { resetPublicProfileContainers } from './slices/publicProfiles';
import { resetSplitTemplates } from './slices/splitTemplates';
import { resetUser } from './slices/user';
import { resetListItems } from './transactions/listItems';

// Slices that are not listed here survive a logout, most importantly the offline queue.
export const RESETS = [
  resetListBalances,
  resetListItems,
  resetListMembers,
  resetListSettlements,
  resetListSettings,
  resetSplitTemplates,
  resetLists,
  resetPayableItems,
  resetPublicProfileContainers,
  resetPaymentItems,
  resetUser,
  resetMyBalances,
  resetLocalSync,
  resetFinancialAccounts,
  resetPaginationMetadata,
  resetListSettlementPreviews,
  resetAdvertisement,
];
