import { getPayableStatus } from '@/payables/model';
import { PayableAvatars } from '@/payables/parts/PayableAvatars';
import { PayableDescription } from '@/payables/parts/PayableDescription';
import { PayablePage } from '@/payables/parts/PayablePage';
import { PayableStatus } from '@/payables/parts/PayableStatus';
import { getDirectPayableItemContainerSelector } from '@/payables/selectors';
import { getDirectPayableThunk } from '@/payables/thunks';
import { useEffectivePayment } from '@/payables/useEffectivePayment';
import { useFreshPayable } from '@/payables/useFreshPayable';
import type { DirectPayParams, InnerScreenProps } from '@/shell/routing/screenParams';
import { useAppDispatch } from '@/state/hooks';
import { syncKeyForPayable } from '@/state/sync/syncKeys';

/** A direct payment, which is followed until it has arrived or failed. */
export function DetailScreen({ route }: InnerScreenProps<DirectPayParams, 'Detail'>) {
  const { directPayableId: id } = route.params;
  const dispatch = useAppDispatch();
  const fetch = () => dispatch(getDirectPayableThunk(id));
  const { payable: container, ...loading } = useFreshPayable({
    id,
    syncKeys: [syncKeyForPayable(id)],
    select: (state) => getDirectPayableItemContainerSelector(state, id),
    fetch,
  });
  const effectivePayment = useEffectivePayment(container?.direct_payable, route.params, fetch, {
    offersActivation: false,
  });

  if (!container) return <PayablePage {...loading} />;
  const { state, amount, beneficiary_name, payer } = container.direct_payable;
  return (
    <PayablePage>
      <PayableAvatars payableItem={container} />
      <PayableDescription payableItem={container} effectivePayment={effectivePayment} />
      <PayableStatus
        effectivePayment={effectivePayment}
        status={getPayableStatus(container, { payment: effectivePayment })}
        payableState={state}
        amount={amount}
        beneficiaryName={beneficiary_name}
        originalPayerId={payer.user?.id}
      />
    </PayablePage>
  );
}
