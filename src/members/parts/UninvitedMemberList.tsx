import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ListMemberContainer } from '@/api/records/members';
import { truncateNickname } from '@/api/truncateNickname';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';

const ROW_HEIGHT = 60;

type UninvitedMemberListProps = {
  containers: ListMemberContainer[];
  header: ReactElement;
  footer?: ReactElement;
};

/** Lists those of the given members who have no account. */
export function UninvitedMemberList({ containers, header, footer }: UninvitedMemberListProps) {
  return (
    <VirtualList
      data={containers.filter(({ member }) => member.user_id === null)}
      keyExtractor={({ member }) => member.id}
      renderItem={({ item }) => (
        <>
          <View style={styles.row}>
            <ProfileImage size={40} />
            <Text numberOfLines={1} style={styles.nickname}>
              {truncateNickname(item.member.nickname)}
            </Text>
          </View>
          <GenericSeparator />
        </>
      )}
      ListHeaderComponent={
        <>
          {header}
          <GenericSeparator />
        </>
      }
      ListFooterComponent={footer}
      drawDistance={useDrawDistance(ROW_HEIGHT)}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
  },
  nickname: { flex: 1 },
});
