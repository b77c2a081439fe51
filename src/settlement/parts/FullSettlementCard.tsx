/*
 * Draws a member's card in the full settlement: avatar, title and net amount, with the separate
 * payments below when there are several. The avatar and the rings share a rail of fixed width, and
 * short connectors in it join up to one vertical line from the avatar to the last ring. The line
 * is not a single element, so each row has to draw its own part without a gap.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { AmountFormatSign } from '@/money/format/amounts';
import { useFormat } from '@/money/format/useFormat';
import { usePublicProfile } from '@/payments/publicProfiles';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import {
  getCommitmentDescription,
  getSettlementCardTitle,
  type SettlementMemberCard,
} from '../memberCards';

/**
 * Also the width of the rail, which keeps the rings centred under the avatar.
 */
const AVATAR_SIZE = 36;
const RING_SIZE = 12;

/** What one member pays or receives, with a line per payment if there are several. */
export function FullSettlementCard({ data: card }: { data: SettlementMemberCard }) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  // A net of zero leaves out the large amount, but the lines below still show the payments behind
  // it.
  const { member, commitments, net } = card;
  // The public profile's avatar goes before the member's own, which is used as long as no profile
  // is available.
  const profile = usePublicProfile({ id: member.userId })?.public_profile;
  // A single payment is already told by the title and the net amount, so lines start at two.
  const lines = commitments.length > 1 ? commitments : [];

  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.rail}>
          <View style={styles.fill} />
          <Avatar size={AVATAR_SIZE} avatar={(profile ?? member).avatar} />
          <Connector isDrawn={lines.length > 0} />
        </View>
        <View style={styles.fill}>
          <Text size={14} numberOfLines={2}>
            {getSettlementCardTitle(card, t)}
          </Text>
          {net.fractional !== 0 && (
            <Text size={22} numberOfLines={1} adjustsFontSizeToFit>
              {formatAmount(net, { sign: AmountFormatSign.HIDE })}
            </Text>
          )}
        </View>
      </View>
      {lines.map((commitment, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the commitments of a preview have no ids
        <View key={index} style={styles.line}>
          <Ring isLast={index === lines.length - 1} />
          <Text size={14} numberOfLines={1} style={styles.fill}>
            {getCommitmentDescription(card, commitment, t)}
          </Text>
          <Text size={14}>{formatAmount(commitment.amount)}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * In a row of 32 points the ring takes 12, which leaves 10 for the connector on either side. The
 * last one keeps its lower connector undrawn, so the line ends at the ring.
 */
function Ring({ isLast }: { isLast: boolean }) {
  const { secondary } = useTheme().colors.border;
  return (
    <View style={styles.rail}>
      <Connector isDrawn />
      <View style={[styles.ring, { borderColor: secondary }]} />
      <Connector isDrawn={!isLast} />
    </View>
  );
}

/**
 * An undrawn connector still takes up its space. Leaving it out would move the avatar or the ring
 * off the middle of its row.
 */
function Connector({ isDrawn }: { isDrawn: boolean }) {
  const { secondary } = useTheme().colors.border;
  return <View style={[styles.connector, isDrawn && { backgroundColor: secondary }]} />;
}

/**
 * Rows of the card have no vertical gap between them, and the rail stretches to the full row
 * height. Both are needed for the connectors to meet.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: 12, paddingHorizontal: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 32 },
  fill: { flex: 1 },
  rail: { width: AVATAR_SIZE, alignSelf: 'stretch', alignItems: 'center' },
  connector: { flex: 1, width: 2 },
  ring: { width: RING_SIZE, height: RING_SIZE, borderRadius: RING_SIZE / 2, borderWidth: 2 },
});
