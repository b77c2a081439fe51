import type { CallOptions } from '../client';
import { path } from '../paths';
import {
  listBalanceShape,
  listSettlementPreviewShape,
  listSettlementShape,
  myBalancesShape,
} from '../records/balances';
import { record } from '../shape';
import { handledByCaller, handleGet } from './requests';

export const getBalancesApi = () => handleGet(myBalancesShape, '/balances');

export const getListBalanceApi = (listId: string, options?: CallOptions) =>
  handleGet(record({ balance: listBalanceShape }), path`/lists/${listId}/balance`, options);

export const getListSettlementPreviewApi = (listId: string) =>
  handleGet(
    record({ settlement_preview: listSettlementPreviewShape }),
    path`/lists/${listId}/settlement_preview`,
  );

export const getSettleItemApi = (settleId: string, options?: CallOptions) =>
  handleGet(listSettlementShape, path`/settles/${settleId}`, { ...handledByCaller, ...options });
