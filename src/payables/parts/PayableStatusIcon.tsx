import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { PayableState, PaymentState } from '@/api/entities/enumerations';
import { Colors, formatPaymentStatusColorV2 } from '@/money/format/colors';
import { Icon } from '@/ui/Icon';
import { useTheme } from '@/ui/theme/useTheme';
import { isPaidOrMarked } from '../model';

type Status = {
  paymentState?: PaymentState;
  payableState?: PayableState;
  declinedAt?: number | null;
  markedAsPaidAt?: number | null;
  returnedToPayerAt?: number | null;
  isExpired?: boolean;
};

function iconOf({ paymentState, payableState, isExpired, ...times }: Status) {
  if (times.returnedToPayerAt || isExpired) return 'expired';
  if (times.declinedAt) return 'closeCircle';
  if (times.markedAsPaidAt || paymentState === PaymentState.Paid || isPaidOrMarked(payableState)) {
    return 'checkCircle';
  }
  const hasFailed =
    paymentState === PaymentState.Cancelled || payableState === PayableState.Deleted;
  return hasFailed ? 'closeCircle' : undefined;
}

export function PayableStatusIcon({
  size,
  grayscale = false,
  ...status
}: Status & { size: number; grayscale?: boolean }) {
  const { label } = useTheme().colors;
  const { paymentState, payableState, declinedAt, markedAsPaidAt, returnedToPayerAt } = status;
  if (paymentState === PaymentState.Processing || payableState === PayableState.Processing) {
    return <ProcessingClockIcon size={size} />;
  }

  const name = iconOf(status);
  const color = formatPaymentStatusColorV2(
    label.status,
    grayscale,
    payableState,
    paymentState,
    declinedAt,
    markedAsPaidAt,
    returnedToPayerAt,
  );
  return name && <Icon name={name} size={size} color={color} />;
}

function ProcessingClockIcon({ size }: { size: number }) {
  const stroke = size / 15;
  return (
    <View aria-hidden style={[styles.face, { width: size, height: size, borderWidth: stroke }]}>
      <Hand length={size / 3} stroke={stroke} startAngle={270} turnMs={3000} />
      <Hand length={size * 0.29} stroke={stroke} startAngle={0} turnMs={36_000} />
    </View>
  );
}

type HandProps = { length: number; stroke: number; startAngle: number; turnMs: number };

function Hand({ length, stroke, startAngle, turnMs }: HandProps) {
  const turn = useSharedValue(0);
  useEffect(() => {
    turn.set(withRepeat(withTiming(1, { duration: turnMs, easing: Easing.linear }), -1));
  }, [turn, turnMs]);
  // The shift puts the centre of the hand's round end on the centre of the face.
  const place = useAnimatedStyle(() => ({
    transform: [
      { rotate: `${startAngle + turn.get() * 360}deg` },
      { translateX: (length - stroke) / 2 },
    ],
  }));
  const shape = { width: length, height: stroke, borderRadius: stroke / 2 };
  return <Animated.View style={[styles.hand, shape, place]} />;
}

const styles = StyleSheet.create({
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: '50%',
    borderColor: Colors.warn,
  },
  hand: { position: 'absolute', backgroundColor: Colors.warn },
});
