import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { PaymentState } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { ActionBottomSheet } from '@/ui/dialogs/ActionBottomSheet';
import type { GenericBottomSheetHandle } from '@/ui/dialogs/GenericBottomSheet';
import { Text } from '@/ui/Text';
import { PayableStatusIcon } from './PayableStatusIcon';
import { PayableStatusRows, type PayableStatusRowsProps } from './PayableStatusRows';

const FADE_MS = 225;
const PROCESSING_SHOWN_MS = 10_000;
const OUTCOME_SHOWN_MS = 2000;

type Sent = { amount: Amount; beneficiaryName: string };
type ResultProps = Sent & { state: PaymentState; onToggle: (isShown: boolean) => void };

/** The rows that tell how a payable was paid, and the sheet that tells its payer how that goes. */
export function PayableStatus({ amount, beneficiaryName, ...rows }: PayableStatusRowsProps & Sent) {
  const { state, isOwn, setIsResultShown } = rows.effectivePayment;
  return (
    <>
      <FadeIn>
        <PayableStatusRows {...rows} />
      </FadeIn>
      {state && isOwn && (
        <PaymentResultSheet
          state={state}
          amount={amount}
          beneficiaryName={beneficiaryName}
          onToggle={setIsResultShown}
        />
      )}
    </>
  );
}

function FadeIn({ children }: { children: ReactNode }) {
  const opacity = useSharedValue(0);
  useEffect(() => opacity.set(withTiming(1, { duration: FADE_MS })), [opacity]);
  // A layout transition would squash the texts in browsers, where it scales the view.
  const height = useSharedValue<number | 'auto'>('auto');
  const look = useAnimatedStyle(() => ({ opacity: opacity.get(), height: height.get() }));

  function follow(contents: number) {
    const isFirst = height.get() === 'auto';
    height.set(isFirst ? contents : withTiming(contents, { duration: FADE_MS }));
  }
  return (
    <Animated.View style={[styles.rows, look]}>
      <View onLayout={({ nativeEvent }) => follow(nativeEvent.layout.height)}>{children}</View>
    </Animated.View>
  );
}

/** Opens only for a payment in progress, and then shows its outcome for a moment. */
function PaymentResultSheet({ state, amount, beneficiaryName, onToggle }: ResultProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const sheet = useRef<GenericBottomSheetHandle>(null);

  useEffect(() => {
    const isProcessing = state === PaymentState.Processing;
    if (isProcessing) {
      sheet.current?.present();
      onToggle(true);
    }
    const shownMs = isProcessing ? PROCESSING_SHOWN_MS : OUTCOME_SHOWN_MS;
    const timer = setTimeout(() => sheet.current?.close(), shownMs);
    return () => clearTimeout(timer);
  }, [state, onToggle]);

  const texts: Partial<Record<PaymentState, string>> = {
    processing: t('signed_in.payments.your_payment_is_being_processed'),
    paid: t('signed_in.payments.you_have_sent_amount_to_beneficiary', {
      amount: formatAmount(amount),
      beneficiary: beneficiaryName,
    }),
    cancelled: t('signed_in.payments.your_payment_failed'),
  };
  return (
    <ActionBottomSheet
      ref={sheet}
      label={t('web.titles.payment')}
      hasGesturesEnabled={state !== PaymentState.Processing}
      onDismiss={() => onToggle(false)}
    >
      <View role="status" aria-live="polite" style={styles.result}>
        <PayableStatusIcon size={60} paymentState={state} />
        <Text weight="bold" size={18} centered numberOfLines={2}>
          {texts[state]}
        </Text>
      </View>
    </ActionBottomSheet>
  );
}

const styles = StyleSheet.create({
  rows: { marginTop: 16, overflow: 'hidden' },
  result: { alignItems: 'center', gap: 24, paddingHorizontal: 16, paddingVertical: 24 },
});
