// A sync key identifies one piece of server data. It is the key for its stale flag in `localSync`,
// its pagination in `metadata`, and its ETag and Last-Modified cache in the API client.

export const syncKeyForList = (listId: string) => `list-${listId}`;

export function syncKeyForLists(params: Record<string, unknown>) {
  const query = Object.entries(params).map(([name, value]) => `${name}=${value}`);
  return query.length > 0 ? `lists?${query.join('&')}` : 'lists';
}

export const syncKeyForListItems = (listId: string) => `list-items-${listId}`;
export const syncKeyForListItemsSettled = (listId: string) => `list-items-settled-${listId}`;
export const syncKeyForMyBalances = () => 'my-balances';
export const syncKeyForListBalance = (listId: string) => `list-balance-${listId}`;
export const syncKeyForListSearchListItems = (listId: string) => `list-search-list-items-${listId}`;
export const syncKeyForListSettlementTransactions = (listId: string, settlementId: string) =>
  `list-settlement-transactions-${listId}-${settlementId}`;

export const syncKeyForSettlements = (listId: string) => `settlements-${listId}`;
export const syncKeyForSettlement = (settleId: string) => `settlement-${settleId}`;
export const syncKeyForSplitTemplates = (listId: string) => `split-templates-${listId}`;

export const syncKeyForFriends = (name?: string) =>
  name ? `friends|filter[name]=${name}` : 'friends';

export const syncKeyForFinancialAccounts = () => 'financial-accounts';
export const syncKeyForPaymentInfo = () => 'payment-info';
export const syncKeyForPayments = (filter: string) => `payments-${filter}`;
export const syncKeyForPayable = (id: string) => `payable-${id}`;
export const syncKeyForSinglePaymentRequest = (id: string) => `single-payment-request-${id}`;
export const syncKeyForSinglePayable = (id: string) => `single-payable-${id}`;
export const syncKeyForSinglePayables = (requestId: string) => `single-payables-${requestId}`;
export const syncKeyForRunningSinglePayables = (requestId: string) =>
  `running-single-payables-${requestId}`;
export const syncKeyForMySinglePayables = (requestId: string) => `my-single-payables-${requestId}`;
