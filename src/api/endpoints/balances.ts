import type { CallOptions } from '../client';
import { path } from '../paths';
import {
  listBalanceShape,
  listSettlementPreviewShape,
  listSettlementShape,
  myBalancesShape,
} from '../records/balances';
import { settleSummaryContainerShape } from '../records/listItems';
import { pageOf } from '../records/paged';
import { optional, record } from '../shape';
import { appendQueryParams, pageArgs, sortArg } from './query';
import { handledByCaller, handleGet, handlePost, unconditional } from './requests';

export const getBalancesApi = (options?: CallOptions) =>
  handleGet(myBalancesShape, '/balances', options);

export const getListBalanceApi = (listId: string, options?: CallOptions) =>
  handleGet(record({ balance: listBalanceShape }), path`/lists/${listId}/balance`, options);

export const getListSettlementPreviewApi = (listId: string) =>
  handleGet(
    record({ settlement_preview: optional(listSettlementPreviewShape) }),
    path`/lists/${listId}/settlement_preview`,
    unconditional,
  );

/** Newest first. */
export const getListSettlementsApi = (listId: string, page: number, options: CallOptions) =>
  handleGet(
    pageOf(listSettlementShape, page),
    appendQueryParams(path`/lists/${listId}/settles`, [
      pageArgs(page, 10),
      sortArg(['created_at'], 'desc'),
    ]),
    { ...handledByCaller, ...options },
  );

/** Reads no amounts: the list is settled even if the answer lacks one. */
export const settleListApi = (listId: string) =>
  handlePost(
    settleSummaryContainerShape,
    path`/lists/${listId}/settles`,
    undefined,
    handledByCaller,
  );

/** For a settlement's own screens, which the app-wide error handler closes after a 403 or 404. */
export const getSettlementApi = (settleId: string) =>
  handleGet(listSettlementShape, path`/settles/${settleId}`, unconditional);

export const getSettleItemApi = (settleId: string, options?: CallOptions) =>
  handleGet(listSettlementShape, path`/settles/${settleId}`, { ...handledByCaller, ...options });
