import { sortBy } from 'es-toolkit/array';
import { isEqual } from 'es-toolkit/predicate';
import { createOnce, keepFirst, orKnownHere } from '@/api/createOnce';
import { lookUp } from '@/api/endpoints/requests';
import type { SinglePaymentRequestBody } from '@/api/endpoints/singlePaymentRequests';
import { PayableState } from '@/api/entities/enumerations';
import type { SinglePaymentRequest } from '@/api/records/payables';
import { isUser } from '@/payables/model';
import { getNewestPayables, PAYABLE_ITEMS_PER_PAGE } from '@/payables/thunks';
import { getPayableItem } from '@/state/slices/payableItems';
import { syncKeyForSinglePayables } from '@/state/sync/syncKeys';
import type { AppThunk, ThunkExtraArgument } from '@/state/types';
import { cancelSinglePaymentRequestThunk, createSinglePaymentRequestThunk } from '../thunks';

type Sent = SinglePaymentRequestBody['single_payment_request'];

type SendRequestThunk = (
  body: SinglePaymentRequestBody,
  onSend?: () => void,
) => AppThunk<Promise<string>>;

let running: SendRequestThunk | undefined;

/**
 * Returns the thunk that sends a request and resolves to its id. Running it again is a retry, which
 * asks nobody twice. `onSend` is called right before it is sent, and may throw to stop that.
 *
 * A form that opens while an earlier one is still sending gets the thunk of that one. Nobody is told that
 * the earlier request has arrived while the new form is open, so people may send it again.
 */
export function createRequestSender(): SendRequestThunk {
  if (running) return running;
  const sendOnce = createOnce<SinglePaymentRequestBody, Known>(keepFirst);

  const sendThunk: SendRequestThunk = (body, onSend) => (dispatch, getState, calls) => {
    const userId = getState().user.id;
    running = sendThunk;
    return sendOnce(body, {
      getExisting: () =>
        orKnownHere(getKnown(calls), () => ({
          ids: new Set(getState().payableItems.ids),
          // A minute earlier, in case this device's clock is fast.
          since: Date.now() / 1000 - 60,
        })),
      findCreated: (known) => findRequests(calls, known, userId, body.single_payment_request),
      create: async () => {
        onSend?.();
        const created = await dispatch(createSinglePaymentRequestThunk(body));
        return created.single_payment_request.id;
      },
      discard: (id) => dispatch(cancelSinglePaymentRequestThunk(id)),
      isInUse: (id) => isBeingPaid(calls, id, body.single_payment_request),
    }).finally(() => {
      running = undefined;
    });
  };
  return sendThunk;
}

type Known = Awaited<ReturnType<typeof getKnown>>;

/** What tells later requests from earlier ones, by the server's clock. */
async function getKnown(calls: ThunkExtraArgument) {
  const payables = (await getNewestPayables(calls)).map(getPayableItem);
  return {
    ids: new Set(payables.map(({ id }) => id)),
    // An old request that isn't among them returns to the first page when it changes.
    since: Math.max(0, ...payables.map(({ updated_at }) => updated_at)),
  };
}

/** The user's open requests that are newer than the known ones and exactly what was sent, oldest first. */
async function findRequests(
  calls: ThunkExtraArgument,
  { ids, since }: Known,
  userId: string,
  sent: Sent,
) {
  const found: SinglePaymentRequest[] = [];
  for (const container of await getNewestPayables(calls)) {
    if (!('single_payment_request' in container)) continue;
    const { single_payment_request: request } = container;
    const isCandidate =
      !ids.has(request.id) &&
      request.created_at >= since &&
      !request.cancelled &&
      isUser(request.beneficiary, userId) &&
      isEqual(termsOf(request), termsOf(sent));
    if (isCandidate && (await hasSamePayers(calls, request, sent))) found.push(request);
  }
  return sortBy(found, ['created_at', 'id']).map(({ id }) => id);
}

const termsOf = ({ amount, description, open, variable_amount }: SinglePaymentRequest | Sent) => [
  amount.fractional,
  amount.currency,
  description,
  open,
  variable_amount,
];

async function hasSamePayers(
  { getSinglePayablesPaginatedApi: getPage }: ThunkExtraArgument,
  { id, total_payables }: SinglePaymentRequest,
  sent: Sent,
) {
  if (sent.open) return true;
  const shares = sent.single_payables_attributes;
  if (total_payables !== shares.length) return false;
  const key = syncKeyForSinglePayables(id);
  const { data } = await getPage(id, [], [], [], 1, PAYABLE_ITEMS_PER_PAGE, key, lookUp);
  return data.every(({ single_payable: { amount, splitted_user, splitted_user_nickname } }) =>
    shares.some(
      (share) =>
        share.amount.fractional === amount.fractional &&
        (splitted_user?.user
          ? splitted_user.user.id === share.splitted_user_id
          : splitted_user_nickname === share.splitted_user_nickname.trim()),
    ),
  );
}

/** Whether somebody has paid a part of the request, or has begun to. */
async function isBeingPaid(
  { getSinglePayablesPaginatedApi: getPage }: ThunkExtraArgument,
  id: string,
  { open }: Sent,
) {
  // An open request has a payable only for those who have pressed "Pay".
  const states = open ? [[]] : [[PayableState.Paid], [PayableState.Processing]];
  const key = syncKeyForSinglePayables(id);
  const pages = await Promise.all(
    states.map((state) => getPage(id, state, [], [], 1, 1, key, lookUp)),
  );
  return pages.some(({ data }) => data.length > 0);
}
