import { ZelvantoError } from '@/api/errors';
import type { ListPaymentAttributes } from '@/api/records/listItemBodies';
import type { ListPaymentListItemContainer } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import type { PaymentRequest } from '@/api/records/payables';
import { changePayable } from '@/payables/thunks';
import { findSettlementSinceThunk } from '@/settlement/thunks';
import type { AppParams } from '@/shell/routing/screenParams';
import { markStale } from '@/state/slices/localSync';
import { syncKeyForListBalance, syncKeyForListItems } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import { getListPaymentListItemContainerThunk } from '@/transactions/thunks';

const markListStale = (listId: string) =>
  markStale(syncKeyForListItems(listId), syncKeyForListBalance(listId));

/** The list was settled while a form was open. The settlement asks for the money that was typed there. */
export class SettledMeanwhileError extends Error {
  constructor(readonly settlement: AppParams['SettlementOverview']) {
    super('The list was settled meanwhile.');
  }
}

/**
 * Creates a money transfer, unless the list was settled since this record of it was fetched. Repeated
 * with the same id, it resolves to the first one.
 */
export const createListPaymentThunk =
  (
    list: Pick<List, 'id' | 'settles_count'>,
    list_payment: ListPaymentAttributes,
  ): AppThunk<Promise<ListPaymentListItemContainer>> =>
  async (dispatch) => {
    try {
      const settlement = await dispatch(findSettlementSinceThunk(list));
      if (settlement) {
        throw new SettledMeanwhileError({ listId: list.id, settlementId: settlement.settle.id });
      }
      return await dispatch(
        changePayable((calls) =>
          calls.createListPaymentListItemContainerApi(list.id, { list_payment }),
        ),
      );
    } catch (error) {
      // Duplicate id: an earlier attempt created the transfer.
      if (!(error instanceof ZelvantoError && error.errors.id)) throw error;
      return await dispatch(getListPaymentListItemContainerThunk(list_payment.id));
    } finally {
      // Also after a failure, which may be only a lost response, or a settlement.
      dispatch(markListStale(list.id));
    }
  };

export type SentPaymentRequest = {
  payment_request: Pick<PaymentRequest, 'id' | 'list_id' | 'payer_name'>;
};

/** Asks the payer of an unpaid money transfer to pay it. */
export const createListPaymentRequestThunk =
  (listPaymentId: string): AppThunk<Promise<SentPaymentRequest>> =>
  async (dispatch) => {
    const container = await dispatch(
      changePayable((calls) => calls.createListPaymentPaymentRequestApi(listPaymentId)),
    );
    dispatch(markListStale(container.payment_request.list_id));
    return container;
  };
