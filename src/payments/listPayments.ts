import { isEqual } from 'es-toolkit/predicate';
import { ZelvantoError } from '@/api/errors';
import { orDone } from '@/api/orDone';
import type { ListPaymentAttributes } from '@/api/records/listItemBodies';
import type { ListPayment, ListPaymentListItemContainer } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import type { PaymentRequest } from '@/api/records/payables';
import { isPaidOrMarked } from '@/payables/model';
import { changePayable, getPaymentRequestThunk } from '@/payables/thunks';
import { findSettlementSinceThunk } from '@/settlement/thunks';
import type { AppParams } from '@/shell/routing/screenParams';
import { markListChanged } from '@/state/sync/listViews';
import type { AppThunk } from '@/state/types';
import { getListPaymentListItemContainerThunk } from '@/transactions/thunks';

/** The list was settled while a form was open. The settlement asks for the money that was typed there. */
export class SettledMeanwhileError extends Error {
  constructor(readonly settlement: AppParams['SettlementOverview']) {
    super('The list was settled meanwhile.');
  }
}

/** What can be corrected between two tries. The server may add fields to an amount. */
const termsOf = (transfer: ListPayment | ListPaymentAttributes) => [
  transfer.name,
  transfer.payer_id,
  transfer.beneficiary_id,
  transfer.source_amount.fractional,
  transfer.source_amount.currency,
  transfer.amount.fractional,
  transfer.amount.currency,
];

const isAsSent = (stored: ListPayment, sent: ListPaymentAttributes) =>
  isEqual(termsOf(stored), termsOf(sent)) && (!sent.state || isPaidOrMarked(stored.state));

/**
 * Creates a money transfer, unless the list was settled since this record of it was fetched. Repeated
 * with the same id, it goes on with the first one, and changes it if other values are sent now.
 */
export const createListPaymentThunk =
  (
    list: Pick<List, 'id' | 'settles_count'>,
    list_payment: ListPaymentAttributes,
  ): AppThunk<Promise<ListPaymentListItemContainer>> =>
  async (dispatch, _getState, { updateListPaymentListItemContainerApi }) => {
    const { id, ...changes } = list_payment;

    async function findSent() {
      const existing = await dispatch(getListPaymentListItemContainerThunk(id));
      return isAsSent(existing.list_payment, list_payment) && existing;
    }

    async function takeExisting() {
      const sent = await findSent();
      if (sent) return sent;
      const changed = await updateListPaymentListItemContainerApi(id, { list_payment: changes });
      return changed ?? dispatch(getListPaymentListItemContainerThunk(id));
    }

    try {
      const settlement = await dispatch(findSettlementSinceThunk(list));
      if (settlement) {
        throw new SettledMeanwhileError({ listId: list.id, settlementId: settlement.settle.id });
      }
      return await dispatch(
        changePayable((calls) => {
          const request = calls.createListPaymentListItemContainerApi(list.id, { list_payment });
          const created = request.catch((error) => {
            // Duplicate id: an earlier attempt created the transfer.
            if (!(error instanceof ZelvantoError && error.errors.id)) throw error;
            return takeExisting();
          });
          return orDone(created, findSent);
        }),
      );
    } finally {
      // Also after a failure, which may be only a lost response, or a settlement.
      dispatch(markListChanged(list.id));
    }
  };

export type SentPaymentRequest = {
  payment_request: Pick<PaymentRequest, 'id' | 'list_id' | 'payer_name'>;
};

const getRequestOf =
  ({ effective_payment_request }: ListPayment): AppThunk<Promise<SentPaymentRequest | undefined>> =>
  async (dispatch) => {
    const { payment_request } = effective_payment_request;
    return payment_request ? dispatch(getPaymentRequestThunk(payment_request.id)) : undefined;
  };

/** Asks the payer of an unpaid money transfer to pay it, but only once. */
export const createListPaymentRequestThunk =
  (transfer: ListPayment): AppThunk<Promise<SentPaymentRequest>> =>
  async (dispatch) => {
    const findSent = async () => {
      const { list_payment } = await dispatch(getListPaymentListItemContainerThunk(transfer.id));
      return dispatch(getRequestOf(list_payment));
    };
    const send = changePayable((calls) =>
      orDone(calls.createListPaymentPaymentRequestApi(transfer.id), findSent),
    );
    const sent = (await dispatch(getRequestOf(transfer))) ?? (await dispatch(send));
    dispatch(markListChanged(sent.payment_request.list_id));
    return sent;
  };
