import { useIsFocused } from '@react-navigation/native';
import { PayableState } from '@/api/entities/enumerations';
import type { SinglePayableItemContainer } from '@/api/records/payables';
import { isUser } from '@/payables/model';
import { useEffectivePayment } from '@/payables/useEffectivePayment';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getSinglePayableThunk } from '../thunks';

/**
 * Follows the viewer's own payment on a request. Its payable counts as being processed as soon as
 * the viewer is back from the bank, even if the server hasn't heard from it yet.
 */
export function useRunningPayment(containers: SinglePayableItemContainer[]) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const userId = useAppSelector(({ user }) => user.id);
  const returnedId = useAppSelector(
    ({ localSettings }) => localSettings.unconfirmedReturn?.payableId,
  );
  const own = containers
    .map(({ single_payable }) => single_payable)
    .filter(
      ({ id, payer, splitted_user }) =>
        id === returnedId || isUser(payer, userId) || isUser(splitted_user, userId),
    );
  const running =
    own.find(({ id, state }) => id === returnedId || state === PayableState.Processing) ??
    // The payment may have been made by the time the viewer switches back to the app.
    own.find(({ state }) => state === PayableState.Unpaid);
  const { isCovered } = useEffectivePayment(isFocused ? running : undefined, {}, async () =>
    running ? dispatch(getSinglePayableThunk(running.id)) : undefined,
  );
  if (!isCovered || running?.state !== PayableState.Unpaid) return containers;
  return containers.map((container) => {
    const { single_payable } = container;
    if (single_payable.id !== running.id) return container;
    return { ...container, single_payable: { ...single_payable, state: PayableState.Processing } };
  });
}
