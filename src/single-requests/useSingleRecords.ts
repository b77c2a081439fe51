/*
 * Hooks that give a screen its records from the store while `useFreshPayable` keeps them up to
 * date. The payable hook builds on the request hook: it loads the payable, takes the request's id
 * from it, and derives the properties once both are there. Failure and retry are combined, so a
 * screen handles one page state.
 */
import {
  getSinglePayableItemContainerSelector,
  getSinglePaymentRequestItemContainerSelector,
} from '@/payables/selectors';
import { useFreshPayable } from '@/payables/useFreshPayable';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getSinglePaymentRequestThunk } from '@/state/sync/recordThunks';
import { syncKeyForSinglePayable, syncKeyForSinglePaymentRequest } from '@/state/sync/syncKeys';
import { useNow } from '@/state/useNow';
import { singlePayableProperties } from './rules';
import { getSinglePayableThunk } from './thunks';

const DELAY_WHEN_FRESH = 2000;

/** A request, kept fresh while its screen is shown. */
export function useSinglePaymentRequestItemContainerSync(id: string) {
  const dispatch = useAppDispatch();
  const { payable: request, ...page } = useFreshPayable({
    id,
    syncKeys: [syncKeyForSinglePaymentRequest(id)],
    delay: DELAY_WHEN_FRESH,
    select: (state) => getSinglePaymentRequestItemContainerSelector(state, id),
    fetch: (options) => dispatch(getSinglePaymentRequestThunk(id, options)),
  });
  // The rest of the result is passed on as `page`, apart from the record.
  return { request, page };
}

type Ids = { singlePaymentRequestId: string; singlePayableId: string };

/** A payable and its request, both kept fresh, as the signed-in user sees them. */
export function useSinglePayableSync({ singlePaymentRequestId, singlePayableId: id }: Ids) {
  const dispatch = useAppDispatch();
  const userId = useAppSelector(({ user }) => user.id);
  const now = useNow();
  // Comes before the request's hook, which needs its result. Until the payable is stored, the id
  // from the route is used; if that says A and the payable belongs to B, the hook switches to B.
  const { payable, hasFailed, retry } = useFreshPayable({
    id,
    syncKeys: [syncKeyForSinglePayable(id)],
    delay: DELAY_WHEN_FRESH,
    select: (state) => getSinglePayableItemContainerSelector(state, id),
    fetch: () => dispatch(getSinglePayableThunk(id)),
  });
  // The payable decides, because a forged link can pair it with somebody else's request.
  const { request, page } = useSinglePaymentRequestItemContainerSync(
    payable?.single_payable.single_payment_request_id ?? singlePaymentRequestId,
  );

  // `properties` is undefined until both records are in the store, so a screen must handle that.
  return {
    properties: request && payable && singlePayableProperties(request, payable, userId, now),
    page: {
      hasFailed: hasFailed || page.hasFailed,
      // Retries both, whichever of them failed, because the combined flag doesn't tell them apart.
      retry() {
        retry();
        page.retry();
      },
    },
  };
}
