/*
 * Lays out a list's picture beside its name, with the joined members as a row and, below that, as
 * a line of names. Both come from the same filtered array, so they agree on who has joined, and
 * both are left out when nobody has.
 */
import { StyleSheet, View } from 'react-native';
import { ListInvitationState } from '@/api/entities/enumerations';
import type { ListInvitation } from '@/api/records/members';
import { useFormat } from '@/money/format/useFormat';
import { OImage } from '@/ui/pictures/OImage';
import { Text } from '@/ui/Text';
import { Resource, useResource } from '@/ui/theme/useResource';
import { ListMembersRow } from '../parts/ListMembersRow';

/** The list that an invitation is for: its picture, its name and who has joined it. */
export function ListJoinInfo({ list }: { list: ListInvitation['list_summary'] }) {
  const { formatMemberNames } = useFormat();
  const fallback = useResource(Resource.Fallback);
  // Without an image, the empty object leaves both sizes undefined. The fallback then takes the
  // picture's place and gets no label, as it shows nothing of this list.
  const { medium, large } = list.image.image ?? {};
  // Other states, such as invited members, are left out. `user_id` is lifted from the avatar to
  // the member itself, because the row and the name formatter both get this shape.
  const members = list.member_summaries
    .map(({ member_summary }) => member_summary)
    .filter(({ state }) => state === ListInvitationState.Accepted)
    .map((summary) => ({ member: { ...summary, user_id: summary.avatar.user_id } }));

  return (
    <View style={styles.info}>
      <View style={styles.row}>
        <OImage
          aria-label={medium ? list.name : undefined}
          source={medium ? { uri: medium } : fallback}
          largeImage={{ uri: large }}
          showFullImageOnPress
          squared
          style={styles.picture}
        />
        <View style={styles.texts}>
          <Text weight="bold" size={20} numberOfLines={2}>
            {list.name}
          </Text>
          {members.length > 0 && <ListMembersRow listMembers={members} />}
        </View>
      </View>
      {members.length > 0 && <Text centered>{formatMemberNames(members)}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  info: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 16 },
  picture: { width: 100, height: 100 },
  texts: { flexShrink: 1, alignItems: 'flex-start' },
});
