import { StyleSheet, View } from 'react-native';
import type { Amount } from '@/api/records/amount';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { Icon } from '@/ui/Icon';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { OListOption } from '@/ui/rows/OListOption';
import { QuicksandBold, QuicksandMedium } from '@/ui/Text';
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

/** A member as a row, with what is known and wanted of them. */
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
    <OListOption withMargin height={height} withBorder={withBorder} onPressListItem={onPress}>
      <ProfileImage
        image={icon}
        initials={initials}
        showYou={showYou}
        size={iconSize}
        isZelvantoContact={isZelvantoContact}
        userId={userId}
      />
      <View style={styles.names}>
        {nickname && (
          <QuicksandMedium
            numberOfLines={1}
            style={[styles.text, { color: label.primary.foreground }]}
          >
            {truncateNickname(nickname)}
          </QuicksandMedium>
        )}
        {email && (
          <QuicksandMedium
            numberOfLines={1}
            style={[styles.email, { color: label.secondary.foreground }]}
          >
            {email}
          </QuicksandMedium>
        )}
      </View>
      {invited && (
        <View style={[styles.pill, { backgroundColor: container.pill.invited.background }]}>
          <QuicksandBold style={[styles.pillText, { color: container.pill.invited.foreground }]}>
            {t('signed_in.list.create.invited')}
          </QuicksandBold>
        </View>
      )}
      {balance && (
        <QuicksandMedium
          style={[
            styles.text,
            { color: formatTextColorV3(label.amount, balance.fractional).foreground },
          ]}
        >
          {formatAmount(balance)}
        </QuicksandMedium>
      )}
      {checked && <Icon name="checkCircle" size={24} color={label.highlight.foreground} />}
    </OListOption>
  );
}

const styles = StyleSheet.create({
  names: { flex: 1 },
  text: { fontSize: 16 },
  email: { fontSize: 14 },
  pill: { paddingHorizontal: 8, paddingVertical: 4, borderRadius: 12 },
  pillText: { fontSize: 10, textTransform: 'uppercase' },
});
