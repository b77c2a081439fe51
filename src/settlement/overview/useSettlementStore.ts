import { useCallback, useState } from 'react';
import { SettleItemState } from '@/api/entities/enumerations';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { selectListSettlementsById } from '@/state/slices/listSettlements';
import { useDelayedFocusEffect } from '@/state/sync/useDelayedFocusEffect';
import { type PollingTick, usePolling } from '@/state/sync/usePolling';
import { getSettleItemThunk, getSettlementThunk } from '../thunks';

/** A stored settlement. It is kept up to date, and polled until the server has committed it. */
export function useSettlementStore(settlementId: string) {
  const dispatch = useAppDispatch();
  const settlement = useAppSelector((state) => selectListSettlementsById(state, settlementId));
  const [hasFailed, setHasFailed] = useState(false);
  const isStored = settlement !== undefined;

  const fetchSettlement = useCallback(async () => {
    setHasFailed(false);
    const fetched = await dispatch(getSettlementThunk(settlementId)).catch(reportUnexpected);
    setHasFailed(!fetched);
  }, [dispatch, settlementId]);

  // Others may pay while the screen is open. A failed refetch is not shown.
  const keepCurrent = useCallback(() => {
    if (isStored) dispatch(getSettleItemThunk(settlementId)).catch(reportUnexpected);
    else fetchSettlement();
  }, [dispatch, isStored, settlementId, fetchSettlement]);
  useDelayedFocusEffect(keepCurrent, { delay: 100 });

  // The stored record keeps its identity until its content changes, which restarts the polling.
  const poll = useCallback(
    ({ stop }: PollingTick) =>
      !settlement || settlement.settle.state === SettleItemState.Committed
        ? stop()
        : fetchSettlement(),
    [settlement, fetchSettlement],
  );
  usePolling(poll);

  return { settlement, hasFailed, fetchSettlement };
}
