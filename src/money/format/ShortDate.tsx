import { useClock } from '@/state/useClock';
import { Text, type TextProps } from '@/ui/Text';
import { useFormat } from './useFormat';

type ShortDateProps = TextProps & { time: number; leaveOutThisYear?: boolean };

/** When something happened: "Just now", and later its day. */
export function ShortDate({ time, leaveOutThisYear, ...props }: ShortDateProps) {
  const { formatDateShort } = useFormat();
  const date = useClock(() => formatDateShort(time, true, leaveOutThisYear));
  return <Text {...props}>{date}</Text>;
}
