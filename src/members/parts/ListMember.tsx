import { StyleSheet, View } from 'react-native';
import type { Amount } from '@/api/records/amount';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { Icon } from '@/ui/Icon';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { OListOption } from '@/ui/rows/OListOption';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type ListMemberProps = {
  icon?: { uri?: string | null };
  initials?: string | null;
  showYou?: boolean;
  iconSize?: number;
  isZelvantoContact?: boolean;
  userId?: string;
  nickname?: string;
  email?: string;
  invited?: boolean;
  balance?: Amount;
  checked?: boolean;
  onPress?: () => void;
  height?: number;
  withBorder?: boolean;
};

/** A member's row: avatar and name, and optionally email, invitation badge and balance. A press chooses it. */
export function ListMember({
  icon,
  initials,
  showYou,
  iconSize,
  isZelvantoContact = false,
  userId,
  nickname,
  email,
  invited,
  balance,
  checked,
  onPress,
  height = 70,
  withBorder = true,
}: ListMemberProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { label, container } = useTheme().colors;

  return (
    <OListOption
      role={onPress && 'radio'}
      aria-checked={checked}
      withMargin
      height={height}
      withBorder={withBorder}
      onPressListItem={onPress}
    >
      <ProfileImage
        image={icon}
        initials={initials}
        showYou={showYou}
        size={iconSize}
        isZelvantoContact={isZelvantoContact}
        userId={userId}
      />
      <View style={styles.names}>
        {nickname && <Text numberOfLines={1}>{truncateNickname(nickname)}</Text>}
        {email && (
          <Text size={14} color="secondary" numberOfLines={1}>
            {email}
          </Text>
        )}
      </View>
      {invited && (
        <View style={[styles.pill, { backgroundColor: container.pill.invited.background }]}>
          <Text weight="bold" size={10} color={container.pill.invited} style={styles.pillText}>
            {t('signed_in.list.create.invited')}
          </Text>
        </View>
      )}
      {balance && (
        <Text color={formatTextColorV3(label.amount, balance.fractional)}>
          {formatAmount(balance)}
        </Text>
      )}
      {checked && <Icon name="checkCircle" size={24} color={label.highlight.foreground} />}
    </OListOption>
  );
}

const styles = StyleSheet.create({
  names: { flex: 1 },
  pill: { paddingHorizontal: 8, paddingVertical: 4, borderRadius: 12 },
  pillText: { textTransform: 'uppercase' },
});
