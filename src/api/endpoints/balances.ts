import type { CallOptions } from '../client';
import { path } from '../paths';
import type {
  ListBalance,
  ListSettlement,
  ListSettlementPreview,
  MyBalance,
} from '../records/balances';
import { handledByCaller, handleGet } from './requests';

export const getBalancesApi = () => handleGet<{ data: MyBalance[] }>('/balances');

export const getListBalanceApi = (listId: string, options?: CallOptions) =>
  handleGet<{ balance: ListBalance }>(path`/lists/${listId}/balance`, options);

export const getListSettlementPreviewApi = (listId: string) =>
  handleGet<{ settlement_preview: ListSettlementPreview }>(
    path`/lists/${listId}/settlement_preview`,
  );

export const getSettleItemApi = (settleId: string, options?: CallOptions) =>
  handleGet<ListSettlement>(path`/settles/${settleId}`, { ...handledByCaller, ...options });
