import { uniqBy } from 'es-toolkit/array';
import { PayableState } from '@/api/entities/enumerations';
import type { SinglePaymentRequestPayableItemContainer } from '@/api/records/payables';
import { getPayableItemContainersSelector } from '@/payables/selectors';
import { PAYABLE_ITEMS_PER_PAGE } from '@/payables/thunks';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import {
  syncKeyForMySinglePayables,
  syncKeyForRunningSinglePayables,
  syncKeyForSinglePayables,
} from '@/state/sync/syncKeys';
import { usePagedList } from '@/state/sync/usePagedList';
import { useStableCallback } from '@/state/useStableCallback';
import { ownAttemptsSelector } from '../selectors';
import {
  getMySinglePayablesThunk,
  getSinglePayablesPaginatedThunk,
  getSinglePaymentsThunk,
} from '../thunks';
import { useRunningPayment } from './useRunningPayment';

const usePages = (key: string) =>
  useAppSelector((state) => getPayableItemContainersSelector(state, key));

/** Every share of a split request, or the payments on an open one, page by page. */
export function useSinglePayables({
  single_payment_request: request,
}: SinglePaymentRequestPayableItemContainer) {
  const { id, splitted, one_on_one, total_payables } = request;
  const dispatch = useAppDispatch();
  const userId = useAppSelector(({ user }) => user.id);
  const key = syncKeyForSinglePayables(id);
  const listed = usePages(key);
  const ownShares = usePages(syncKeyForMySinglePayables(id));
  const running = usePages(syncKeyForRunningSinglePayables(id));
  const attempts = useAppSelector((state) => ownAttemptsSelector(state, id));
  const hasShares = splitted || one_on_one;
  // The viewer's own come first: a share can be paid without a search, and a payment is not missed.
  const hasPages = splitted && total_payables > PAYABLE_ITEMS_PER_PAGE;
  const containers = useRunningPayment(
    uniqBy(
      [...(hasShares ? ownShares : attempts), ...running, ...listed].filter(
        (container) => 'single_payable' in container,
      ),
      ({ single_payable }) => single_payable.id,
    ),
  ).filter(({ single_payable }) => hasShares || single_payable.state !== PayableState.Unpaid);

  const list = usePagedList({
    key,
    hasData: containers.length > 0,
    onFetch: useStableCallback((page: number, reset: boolean) =>
      hasShares
        ? Promise.all([
            dispatch(getSinglePayablesPaginatedThunk(id, [], page, reset)),
            hasPages && page === 1 && dispatch(getMySinglePayablesThunk(id, userId)),
          ])
        : dispatch(getSinglePaymentsThunk(id, page, reset)),
    ),
  });
  return { ...list, containers };
}
