import { type PressableProps, StyleSheet, View } from 'react-native';
import { MAX_MEMBER_ICON_VISIBLE } from '@/api/limits';
import type { ListMember } from '@/api/records/members';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

const RING = 2;
const OVERLAP = 7;

type ListMembersRowProps = Omit<PressableProps, 'children' | 'style'> & {
  listMembers: { member: Pick<ListMember, 'id' | 'user_id' | 'avatar'> }[];
  /** The number of further people, shown with placeholder avatars. */
  anonymousMembersCount?: number;
  avatarSize?: number;
};

/** The first members as overlapping avatars, followed by a count of the rest. */
export function ListMembersRow({
  listMembers,
  anonymousMembersCount = 0,
  avatarSize = 32,
  ...props
}: ListMembersRowProps) {
  const { container } = useTheme().colors;
  const known = listMembers.slice(0, MAX_MEMBER_ICON_VISIBLE);
  const strangers = Math.min(anonymousMembersCount, MAX_MEMBER_ICON_VISIBLE - known.length);
  const further = listMembers.length + anonymousMembersCount - MAX_MEMBER_ICON_VISIBLE;
  const shown = [...known.map(({ member }) => member), ...Array<undefined>(strangers)];

  const size = avatarSize + 2 * RING;
  const ring = {
    width: size,
    borderRadius: size / 2,
    backgroundColor: container.secondary.background,
  };
  // An avatar overflows its place, and the next one covers that part. Narrow rows overlap more.
  const coveredPlace = { width: size - OVERLAP, flexShrink: 1 };

  return (
    <PressableOpacity
      role={props.onPress ? 'button' : undefined}
      disabled={!props.onPress}
      style={styles.row}
      {...props}
    >
      {shown.map((member, index) => (
        <View key={member?.id ?? index} style={index < shown.length - 1 && coveredPlace}>
          <View style={[styles.ring, ring]}>
            <ProfileImage
              size={avatarSize}
              initials={member?.avatar.initials}
              image={{ uri: member?.avatar.image?.small }}
              userId={member?.user_id ?? undefined}
            />
          </View>
        </View>
      ))}
      {further > 0 && <Text style={styles.further}>+{further}</Text>}
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', marginTop: 16 },
  ring: { padding: RING },
  further: { marginStart: 4 },
});
