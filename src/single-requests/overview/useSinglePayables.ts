import { uniqBy } from 'es-toolkit/array';
import { PayableState } from '@/api/entities/enumerations';
import type { SinglePaymentRequestPayableItemContainer } from '@/api/records/payables';
import { getPayableItemContainersSelector } from '@/payables/selectors';
import { PAYABLE_ITEMS_PER_PAGE } from '@/payables/thunks';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForMySinglePayables, syncKeyForSinglePayables } from '@/state/sync/syncKeys';
import { usePagedList } from '@/state/sync/usePagedList';
import { useStableCallback } from '@/state/useStableCallback';
import { getMySinglePayablesThunk, getSinglePayablesPaginatedThunk } from '../thunks';

/** Every share of a split request, or the completed payments of an open one, page by page. */
export function useSinglePayables({
  single_payment_request: request,
}: SinglePaymentRequestPayableItemContainer) {
  const { id, splitted, one_on_one, total_payables } = request;
  const dispatch = useAppDispatch();
  const userId = useAppSelector(({ user }) => user.id);
  const key = syncKeyForSinglePayables(id);
  const listed = useAppSelector((state) => getPayableItemContainersSelector(state, key));
  const own = useAppSelector((state) =>
    getPayableItemContainersSelector(state, syncKeyForMySinglePayables(id)),
  );
  // With several pages the viewer's own share comes first, so that it can be paid without a search.
  const hasPages = splitted && total_payables > PAYABLE_ITEMS_PER_PAGE;
  const containers = uniqBy(
    [...own, ...listed].filter((container) => 'single_payable' in container),
    ({ single_payable }) => single_payable.id,
  );

  const list = usePagedList({
    key,
    hasData: containers.length > 0,
    onFetch: useStableCallback((page: number, reset: boolean) => {
      const states = splitted || one_on_one ? [] : [PayableState.Paid];
      return Promise.all([
        dispatch(getSinglePayablesPaginatedThunk(id, states, page, reset)),
        hasPages && page === 1 && dispatch(getMySinglePayablesThunk(id, userId)),
      ]);
    }),
  });
  return { ...list, containers };
}
