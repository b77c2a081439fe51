import { StyleSheet, View } from 'react-native';
import { MAX_MEMBER_ICON_VISIBLE } from '@/api/limits';
import type { ListMember } from '@/api/records/members';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { Avatar } from './Avatar';

const RING = 2;
const OVERLAP = 7;

type ListMembersRowProps = {
  listMembers: { member: Pick<ListMember, 'id' | 'user_id' | 'avatar'> }[];
  avatarSize?: number;
};

/**
 * The first members as overlapping avatars, followed by a count of the rest. It has its height before
 * the members have been loaded, or what is above it would move.
 */
export function ListMembersRow({ listMembers, avatarSize = 32 }: ListMembersRowProps) {
  const backgroundColor = useTheme().colors.container.secondary.background;
  const shown = listMembers.slice(0, MAX_MEMBER_ICON_VISIBLE);
  const further = listMembers.length - shown.length;

  const width = avatarSize + 2 * RING;
  // An avatar overflows its place, and the next one covers that part. Narrow rows overlap more.
  const coveredPlace = { width: width - OVERLAP, flexShrink: 1 };

  return (
    <View style={[styles.row, { minHeight: width }]}>
      {shown.map(({ member }, index) => (
        <View key={member.id} style={index < shown.length - 1 && coveredPlace}>
          <View style={{ width, padding: RING, borderRadius: width / 2, backgroundColor }}>
            <Avatar size={avatarSize} avatar={member.avatar} userId={member.user_id ?? undefined} />
          </View>
        </View>
      ))}
      {further > 0 && <Text style={styles.further}>+{further}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', marginTop: 16 },
  further: { marginStart: 4 },
});
