import { useClock } from '@/state/useClock';
import { useFormat } from './useFormat';

type ShortDateProps = { time: number; leaveOutThisYear?: boolean };

/** When something happened: "Just now", and later its day. Goes into a `Text`. */
export function ShortDate({ time, leaveOutThisYear }: ShortDateProps) {
  const { formatDateShort } = useFormat();
  return useClock(() => formatDateShort(time, true, leaveOutThisYear));
}
