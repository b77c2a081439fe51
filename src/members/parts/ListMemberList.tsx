import { StyleSheet, View } from 'react-native';
import type { ListMemberContainer } from '@/api/records/members';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { ButtonFace, ButtonSize, ButtonVariant } from '@/ui/Button';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { PressableRow } from '@/ui/rows/PressableRow';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList, type VirtualListProps } from '@/ui/rows/VirtualList';
import { VIEWABILITY_CONFIG } from '@/ui/rows/viewability';
import { Text } from '@/ui/Text';
import { Avatar } from './Avatar';

const LIST_MEMBER_LIST_CELL_HEIGHT = 60;

type Surroundings =
  | 'contentContainerStyle'
  | 'ListHeaderComponent'
  | 'ListHeaderComponentStyle'
  | 'ListFooterComponent'
  | 'ListFooterComponentStyle';

type ListMemberListProps = Pick<VirtualListProps<ListMemberContainer>, Surroundings> & {
  data: ListMemberContainer[];
  onPressCell: (container: ListMemberContainer) => void;
};

export function ListMemberList({ data, onPressCell, ...surroundings }: ListMemberListProps) {
  return (
    <VirtualList
      data={data}
      keyExtractor={({ member }) => member.id}
      renderItem={({ item, index }) => (
        <ListMemberListCell
          container={item}
          onPress={onPressCell}
          radii={index === data.length - 1}
        />
      )}
      ItemSeparatorComponent={GenericSeparator}
      drawDistance={useDrawDistance(LIST_MEMBER_LIST_CELL_HEIGHT)}
      viewabilityConfig={VIEWABILITY_CONFIG}
      scrollIndicatorInsets={{ right: 1 }}
      {...surroundings}
    />
  );
}

type ListMemberListCellProps = {
  container: ListMemberContainer;
  onPress: (container: ListMemberContainer) => void;
  /** Rounds the bottom corners; set on the last row. */
  radii: boolean;
};

function ListMemberListCell({ container, onPress, radii }: ListMemberListCellProps) {
  const { user_id, nickname, avatar } = container.member;
  const isYou = useAppSelector(({ user }) => user.id === user_id);

  return (
    <PressableRow
      onPress={() => onPress(container)}
      style={[styles.cell, radii && styles.lastCell]}
    >
      <Avatar size={36} avatar={avatar} userId={user_id ?? undefined} showYou={isYou} />
      <Text numberOfLines={1} style={styles.nickname}>
        {truncateNickname(nickname)}
      </Text>
      {user_id === null && <InviteLabel />}
    </PressableRow>
  );
}

/** Marks a member without an account, who is invited on the screen that the row opens. */
function InviteLabel() {
  const { t } = useTranslation();
  return (
    <View aria-hidden>
      <ButtonFace variant={ButtonVariant.Primary} size={ButtonSize.Micro}>
        {t('signed_in.list.invite.invite')}
      </ButtonFace>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { height: LIST_MEMBER_LIST_CELL_HEIGHT },
  lastCell: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  nickname: { flex: 1 },
});
