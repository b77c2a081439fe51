import { getPayableInfo } from '../model';
import { PayableAvatars } from '../parts/PayableAvatars';
import { PayableDescription } from '../parts/PayableDescription';
import { PayableStatus } from '../parts/PayableStatus';
import type { EffectivePayment } from '../useEffectivePayment';
import { CommitmentButtons, type CommitmentButtonsProps } from './CommitmentButtons';

type PayableDetailProps = CommitmentButtonsProps & { effectivePayment: EffectivePayment };

/** The content of the screens of a commitment and of a payment request. */
export function PayableDetail({ effectivePayment, ...buttons }: PayableDetailProps) {
  const { payableItem } = buttons;
  const { status, state, amount, payer, beneficiaryName } = getPayableInfo(payableItem, {
    payment: effectivePayment,
  });
  const record = 'commitment' in payableItem ? payableItem.commitment : payableItem.payment_request;

  return (
    <>
      <PayableAvatars payableItem={payableItem} />
      <PayableDescription payableItem={payableItem} effectivePayment={effectivePayment} />
      <PayableStatus
        effectivePayment={effectivePayment}
        status={status}
        payableState={state}
        declinedAt={'declined_at' in record ? record.declined_at : null}
        markedAsPaidAt={record.marked_as_paid_at}
        amount={amount}
        beneficiaryName={beneficiaryName}
        originalPayerId={payer?.user?.id}
      />
      {!effectivePayment.isCovered && (
        <CommitmentButtons {...buttons} disabled={effectivePayment.isActivating} />
      )}
    </>
  );
}
