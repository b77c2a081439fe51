import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Expense, Income } from '@/api/records/listItems';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { listMembersArraySelector } from '@/members/selectors';
import { useFormat } from '@/money/format/useFormat';
import { useAppSelector } from '@/state/hooks';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';
import { type Participant, participantsOf, shareLabel } from './participants';

type ParticipantsInfoProps = { item: Expense | Income; header: ReactElement };

/** An item's participants with their shares, below a header that scrolls with them. */
export function ParticipantsInfo({ item, header }: ParticipantsInfoProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const userId = useAppSelector(({ user }) => user.id);
  const members = useAppSelector((state) => listMembersArraySelector(state, item.list_id));

  const count = item.shares.length;
  const title =
    count > 1
      ? t('general.participants.other', { count })
      : t(`general.participants.${count === 1 ? 'one' : 'none'}`);

  return (
    <VirtualList
      data={participantsOf(item.shares, members, userId)}
      keyExtractor={({ share }) => share.member_id}
      renderItem={({ item: participant }) => <ParticipantRow {...participant} />}
      ListHeaderComponent={
        <>
          {header}
          <Text weight="bold" role="heading" aria-level={2} style={styles.title}>
            {title}
          </Text>
        </>
      }
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: Math.max(bottom, 20) }}
    />
  );
}

function ParticipantRow({ share, nickname, avatar, isYou }: Participant) {
  const { formatAmount } = useFormat();
  return (
    <View style={styles.row}>
      <Avatar
        size={48}
        avatar={avatar}
        showYou={isYou}
        grayscale={Boolean(share.member_instance_id)}
        portal
        name={nickname}
      />
      <Text numberOfLines={1} style={styles.nickname}>
        {truncateNickname(nickname)}
      </Text>
      <View style={styles.share}>
        <Text size={14} color="secondary">
          {shareLabel(share.meta)}
        </Text>
        <Text>{formatAmount(share.source_amount ?? share.amount)}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 24, marginBottom: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  nickname: { flex: 1 },
  share: {
    minWidth: 120,
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    gap: 8,
  },
});
