import { reportUnexpected } from '@/api/reportUnexpected';
import { getListInfoThunk } from '@/lists/thunks';
import { getSettleItemThunk } from '@/settlement/thunks';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForList, syncKeyForSettlement } from '@/state/sync/syncKeys';
import { PayablePage } from '../parts/PayablePage';
import { commitmentSelector } from '../selectors';
import { useEffectivePayment } from '../useEffectivePayment';
import { useFreshPayable } from '../useFreshPayable';
import { PayableDetail } from './PayableDetail';

/** What one member owes another after a settlement. */
export function CommitmentDetailScreen({ navigation, route }: ScreenProps<'CommitmentDetail'>) {
  const { listId, settleId, commitmentId } = route.params;
  const dispatch = useAppDispatch();
  const userId = useAppSelector(({ user }) => user.id);

  const { payable, ...page } = useFreshPayable({
    id: commitmentId,
    syncKeys: [syncKeyForList(listId), syncKeyForSettlement(settleId)],
    select: (state) => commitmentSelector(state, settleId, commitmentId),
    fetch: (options) =>
      Promise.all([
        // Somebody who has left the list still has to pay what it was settled with.
        dispatch(getListInfoThunk(listId, userId)).catch(reportUnexpected),
        dispatch(getSettleItemThunk(settleId, options)),
      ]),
  });
  const refetch = () => dispatch(getSettleItemThunk(settleId));
  const effectivePayment = useEffectivePayment(payable?.commitment, route.params, refetch);

  return (
    <PayablePage {...page}>
      {payable && (
        <PayableDetail
          payableItem={payable}
          effectivePayment={effectivePayment}
          refetch={refetch}
          onPay={(screen) =>
            navigation.navigate('Payment', { screen, params: { listId, settleId, commitmentId } })
          }
          onConnectPayPal={() => {
            navigation.goBack();
            navigation.navigate('PaymentMethods');
          }}
        />
      )}
    </PayablePage>
  );
}
