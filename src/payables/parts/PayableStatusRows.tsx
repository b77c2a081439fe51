import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { PayableState, PaymentState } from '@/api/entities/enumerations';
import type { AccountNumber, Payment } from '@/api/records/payables';
import { truncateNickname } from '@/api/truncateNickname';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { maskAccountNumber } from '@/payments/accountNumber';
import { usePublicProfile } from '@/payments/publicProfiles';
import { useAppSelector } from '@/state/hooks';
import { useClock } from '@/state/useClock';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { type PayableStatus, STATUS_TEXTS } from '../model';
import { translatePayableState, translatePaymentState, translatePaymentType } from '../stateTexts';
import type { EffectivePayment } from '../useEffectivePayment';
import { PayableStatusIcon } from './PayableStatusIcon';

export type PayableStatusRowsProps = {
  effectivePayment: EffectivePayment;
  status: PayableStatus;
  payableState?: PayableState;
  declinedAt?: number | null;
  markedAsPaidAt?: number | null;
  /** The user who was to pay. If somebody else paid, a row names them. */
  originalPayerId?: string;
  grayscale?: boolean;
};

export function PayableStatusRows({
  effectivePayment: { payment, state, isPolling },
  status,
  payableState,
  declinedAt,
  markedAsPaidAt,
  originalPayerId,
  grayscale,
}: PayableStatusRowsProps) {
  const { t } = useTranslation();
  const { formatDateTimeToString } = useFormat();
  const timeText = (time?: number | null) => (time ? formatDateTimeToString(time * 1000) : '');
  const look = { size: 16, grayscale };

  // Whoever may not see the payment knows it from the payable.
  if (state === PaymentState.Processing || payableState === PayableState.Processing) {
    const paymentState = PaymentState.Processing;
    return (
      <StateRow
        icon={<PayableStatusIcon {...look} paymentState={paymentState} />}
        text={translatePaymentState(t, paymentState)}
      />
    );
  }
  if (status === 'expired') {
    const icon = <PayableStatusIcon {...look} payableState={payableState} isExpired />;
    return <StateRow icon={icon} text={t('signed_in.awaiting.expired')} />;
  }
  // A payment that was broken off says less than this, and one that was returned says more.
  const hasEnded = status === 'cancelled' || status === 'deleted';
  if (hasEnded && payment?.state !== PaymentState.Paid) {
    return <EndedRow status={status} grayscale={grayscale} />;
  }
  if (payment && !declinedAt) {
    const { state: paymentState, returned_to_payer_at: returnedAt } = payment;
    const isPaid = paymentState === PaymentState.Paid;
    return (
      <>
        <StateRow
          icon={
            <PayableStatusIcon
              {...look}
              paymentState={paymentState}
              returnedToPayerAt={returnedAt}
            />
          }
          text={translatePaymentState(t, paymentState, returnedAt)}
          time={isPaid ? timeText(returnedAt || payment.paid_at || payment.updated_at) : ''}
          isPolling={isPolling}
        />
        {isPaid && <PaymentRows payment={payment} originalPayerId={originalPayerId} />}
      </>
    );
  }
  if (state === PaymentState.Cancelled && !declinedAt) {
    const icon = <PayableStatusIcon size={16} paymentState={state} />;
    return <StateRow icon={icon} text={translatePaymentState(t, state)} />;
  }
  if (!payableState || (payableState === PayableState.Unpaid && !declinedAt)) return null;

  const isMarked = payableState === PayableState.Marked || Boolean(markedAsPaidAt);
  return (
    <>
      <StateRow
        icon={<PayableStatusIcon {...look} {...{ payableState, declinedAt, markedAsPaidAt }} />}
        text={translatePayableState(t, payableState, declinedAt, markedAsPaidAt)}
        time={timeText(markedAsPaidAt)}
        isPolling={isPolling}
      />
      {payableState === PayableState.Unpaid && (
        <DetailRow label="signed_in.payments.declined_on" value={timeText(declinedAt)} />
      )}
      {isMarked && (
        <DetailRow label="signed_in.payments.paid_with" value={t('general.state.marked_as_paid')} />
      )}
    </>
  );
}

const masked = ({ prefix, last_4 }: Partial<AccountNumber> = {}) =>
  prefix && last_4 && maskAccountNumber({ prefix, last_4 });

function PaymentRows({ payment, originalPayerId }: { payment: Payment; originalPayerId?: string }) {
  const { t } = useTranslation();
  const { formatDateToGo, formatDate } = useFormat();
  const from = payment.payer_financial_account?.financial_account;
  const to = payment.beneficiary_financial_account?.financial_account;
  const isOwnAccount = useAppSelector(({ user }) => user.id !== '' && user.id === from?.user_id);
  const payer = usePublicProfile({ id: from?.user_id })?.public_profile;
  const arrival = (payment.expected_payout_at ?? 0) * 1000;
  const arrivalText = useClock(
    () => (arrival > Date.now() && formatDateToGo(arrival)) || formatDate(arrival),
  );

  return (
    <>
      {payer && from?.user_id !== originalPayerId && (
        <DetailRow
          label="signed_in.payments.by"
          value={isOwnAccount ? t('general.you.alternative') : truncateNickname(payer.full_name)}
        >
          <ProfileImage
            size={16}
            portal
            name={payer.full_name}
            userId={from?.user_id}
            initials={payer.avatar.initials}
            image={{ uri: payer.avatar.image?.small }}
            largeImage={{ uri: payer.avatar.image?.large }}
          />
        </DetailRow>
      )}
      <DetailRow
        label="signed_in.payments.paid_with"
        value={translatePaymentType(t, payment.payment_type)}
      />
      <DetailRow
        label="signed_in.payments.account_holder"
        value={from?.account_holder || payment.payer_account_holder}
      />
      {isOwnAccount && (
        <DetailRow
          label="signed_in.payments.transferred_from"
          value={masked(from?.account_number)}
        />
      )}
      <DetailRow
        label={`signed_in.payments.${payment.returned_to_payer_at ? 'reversed_to' : 'transferred_to'}`}
        value={masked(to?.account_number)}
      />
      <DetailRow label="signed_in.payments.expected_arrival" value={arrivalText} />
      <DetailRow label="signed_in.payments.payment_id" value={payment.payment_token} />
    </>
  );
}

type EndedRowProps = { status: 'cancelled' | 'deleted'; grayscale?: boolean };

/** "Cancelled" or "Deleted", with its icon. */
export function EndedRow({ status, grayscale }: EndedRowProps) {
  const { t } = useTranslation();
  const icon = (
    <PayableStatusIcon size={16} grayscale={grayscale} payableState={PayableState.Deleted} />
  );
  return <StateRow icon={icon} text={t(STATUS_TEXTS[status])} />;
}

type StateRowProps = { icon: ReactNode; text: string; time?: string; isPolling?: boolean };

const StateRow = ({ icon, text, time, isPolling }: StateRowProps) => (
  <View style={styles.row}>
    {icon}
    <Text size={14} style={styles.label}>
      {text}
    </Text>
    {isPolling ? (
      <Spinner />
    ) : (
      <Text size={14} color="secondary">
        {time}
      </Text>
    )}
  </View>
);

type DetailRowProps = { label: PlainKey; value?: string | null; children?: ReactNode };

/** Left out without a value. */
function DetailRow({ label, value, children }: DetailRowProps) {
  const { t } = useTranslation();
  const { border } = useTheme().colors;
  if (!value) return null;
  return (
    <View style={[styles.row, styles.divided, { borderColor: border.primary }]}>
      <Text size={14} color="secondary" style={styles.label}>
        {t(label)}
      </Text>
      {children}
      <Text size={14} selectable style={styles.value}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 4 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  label: { flexGrow: 1, flexShrink: 1 },
  // On phones "right" means "end".
  value: { maxWidth: '60%', textAlign: Platform.OS === 'web' ? ('end' as 'right') : 'right' },
});
