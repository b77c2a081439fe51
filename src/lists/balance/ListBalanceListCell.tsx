import { StyleSheet, View } from 'react-native';
import type { MemberTotal } from '@/api/records/balances';
import { truncateNickname } from '@/api/truncateNickname';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { userIdOfMember } from '@/settlement/userIds';
import { Icon } from '@/ui/Icon';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

export const LIST_BALANCE_LIST_CELL_HEIGHT = 60;

type ListBalanceListCellProps = {
  item: MemberTotal;
  isYou: boolean;
  hasBorderTopRadii: boolean;
  hasBorderBottomRadii: boolean;
  onPress: (memberId: string) => void;
};

export function ListBalanceListCell({
  item,
  isYou,
  hasBorderTopRadii,
  hasBorderBottomRadii,
  onPress,
}: ListBalanceListCellProps) {
  const { label, list } = useTheme().colors;
  const { formatAmount } = useFormat();
  const { member, balance_total: balance } = item.member_total;
  const color = formatTextColorV3(label.amount, balance.fractional);

  return (
    <PressableRow
      onPress={() => onPress(member.id)}
      style={[
        styles.cell,
        hasBorderTopRadii && styles.first,
        hasBorderBottomRadii && styles.last,
        isYou && { backgroundColor: list.item.selected_you.background },
      ]}
    >
      <ProfileImage
        size={32}
        image={{ uri: member.avatar.image?.small }}
        initials={member.avatar.initials}
        userId={userIdOfMember(member)}
        showYou={isYou}
      />
      <Text numberOfLines={2} style={styles.name}>
        {truncateNickname(member.nickname)}
      </Text>
      <Text color={color} numberOfLines={1}>
        {formatAmount(balance)}
      </Text>
      {isYou && balance.fractional !== 0 && (
        <View style={styles.arrow}>
          <Icon name="chevronRight" size={24} color={color.foreground} />
        </View>
      )}
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  cell: { minHeight: LIST_BALANCE_LIST_CELL_HEIGHT },
  first: { borderTopStartRadius: 12, borderTopEndRadius: 12 },
  last: { borderBottomStartRadius: 12, borderBottomEndRadius: 12 },
  name: { flex: 1 },
  arrow: { marginStart: -10, marginEnd: -8 },
});
