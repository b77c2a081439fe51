import * as accounts from './endpoints/accounts';
import * as balances from './endpoints/balances';
import * as categories from './endpoints/categories';
import * as devices from './endpoints/devices';
import * as exchangeRates from './endpoints/exchangeRates';
import * as financialAccounts from './endpoints/financialAccounts';
import * as friends from './endpoints/friends';
import * as imports from './endpoints/imports';
import * as invitations from './endpoints/invitations';
import * as listItems from './endpoints/listItems';
import * as listSearch from './endpoints/listSearch';
import * as lists from './endpoints/lists';
import * as members from './endpoints/members';
import * as oauthAccounts from './endpoints/oauthAccounts';
import * as payables from './endpoints/payables';
import * as payments from './endpoints/payments';
import * as publicProfiles from './endpoints/publicProfiles';
import * as singlePaymentRequests from './endpoints/singlePaymentRequests';
import * as splitTemplates from './endpoints/splitTemplates';
import * as users from './endpoints/users';

/** All endpoint functions by name; passed to thunks as their extra argument. */
export const apiCalls = {
  ...accounts,
  ...balances,
  ...categories,
  ...devices,
  ...exchangeRates,
  ...financialAccounts,
  ...friends,
  ...imports,
  ...invitations,
  ...listItems,
  ...listSearch,
  ...lists,
  ...members,
  ...oauthAccounts,
  ...payables,
  ...payments,
  ...publicProfiles,
  ...singlePaymentRequests,
  ...splitTemplates,
  ...users,
};
