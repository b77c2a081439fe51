/*
 * Shows both parties of a payable with an arrow between them, greyed out once a transfer is
 * settled.
 */
import { StyleSheet } from 'react-native';
import { DirectedAvatars, PayableArrowDirection } from '@/ui/pictures/DirectedAvatars';
import { getPayableInfo, type TwoPartyPayable } from '../model';
import { usePayableParties } from './usePayableParties';

/** The top of a payable's screen. An open request starts with the person who asks. */
export function PayableAvatars({ payableItem }: { payableItem: TwoPartyPayable }) {
  const { isPaid, isSettled } = getPayableInfo(payableItem);
  // Once the request is paid or marked, the arrow turns left to right, as for every other kind of
  // payable.
  const isAsking = 'payment_request' in payableItem && !isPaid;
  return (
    <DirectedAvatars
      {...usePayableParties(payableItem)}
      arrowDirection={PayableArrowDirection[isAsking ? 'RightToLeft' : 'LeftToRight']}
      grayscale={isSettled}
      style={styles.row}
    />
  );
}

const styles = StyleSheet.create({ row: { marginTop: 48 } });
