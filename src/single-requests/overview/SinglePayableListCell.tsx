import { StyleSheet, View } from 'react-native';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { ShortDate } from '@/money/format/ShortDate';
import { useFormat } from '@/money/format/useFormat';
import { isPaidStatus } from '@/payables/model';
import { ButtonFace, ButtonSize, ButtonVariant } from '@/ui/Button';
import { Icon, type IconName } from '@/ui/Icon';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { baseTheme } from '@/ui/theme/baseTheme';
import { useTheme } from '@/ui/theme/useTheme';
import type { SinglePayableProperties } from '../rules';

type SinglePayableListCellProps = {
  payable: SinglePayableProperties;
  onPress: (singlePayableId: string) => void;
};

/** One person's share of a split request, or one payment on an open one. */
export function SinglePayableListCell({ payable, onPress }: SinglePayableListCellProps) {
  const { sp, isActive, isOriginalPayer, originalPayerParticipant: payer } = payable;
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { label } = useTheme().colors;

  const isPaid = isPaidStatus(payable.status);
  const isLapsed = sp.isUnpaid && !isActive;
  const avatar = payer?.public_profile?.avatar;
  const dueColor = isOriginalPayer ? label.amount.negative : 'primary';
  const unpaidColor = isActive ? dueColor : 'secondary';

  return (
    <View>
      <PressableRow onPress={() => onPress(sp.singlePayableId)} style={styles.cell}>
        <View style={styles.texts}>
          <Text size={14} color={isLapsed ? 'secondary' : 'primary'} numberOfLines={1}>
            {isOriginalPayer
              ? t('signed_in.single_payment_request.you')
              : truncateNickname(payable.originalPayerName)}
          </Text>
          <Text
            size={20}
            color={isPaid ? 'primary' : unpaidColor}
            numberOfLines={1}
            adjustsFontSizeToFit
            style={sp.isDeclined && baseTheme.helpers.lineThrough}
          >
            {formatAmount(sp.amount)}
          </Text>
          {sp.payerMessage ? (
            <Text size={12} color="secondary">
              {sp.payerMessage}
            </Text>
          ) : null}
        </View>
        <SinglePayableListCellStatus payable={payable} />
      </PressableRow>
      {/* Beside the row and not in it: a photo is a button, and buttons can't be nested. */}
      <View style={[styles.avatar, avatar?.image?.small ? styles.withPhoto : styles.withoutPhoto]}>
        <ProfileImage
          size={36}
          portal
          name={payable.originalPayerName}
          userId={payer?.user?.id}
          initials={avatar?.initials}
          image={{ uri: avatar?.image?.small }}
          largeImage={{ uri: avatar?.image?.large }}
          showYou={isOriginalPayer}
          grayscale={isLapsed}
          paid={isPaid}
        />
      </View>
    </View>
  );
}

function SinglePayableListCellStatus({
  payable: { sp, status, isActive },
}: {
  payable: SinglePayableProperties;
}) {
  const { t } = useTranslation();

  if (sp.isSplittedUser && isActive) {
    return (
      <ButtonFace variant={ButtonVariant.GenericOrange} size={ButtonSize.Nano}>
        {t('signed_in.balance.pay')}
      </ButtonFace>
    );
  }
  if (isPaidStatus(status)) {
    return (
      <View style={styles.paid}>
        <StateWord icon="checkCircle" color="success" text={t('signed_in.awaiting.paid')} />
        <ShortDate
          time={(sp.modifiedAt || sp.createdAt) * 1000}
          leaveOutThisYear={false}
          size={12}
          color="secondary"
        />
      </View>
    );
  }
  if (status === 'declined') {
    return <StateWord color="error" text={t('signed_in.awaiting.declined')} />;
  }
  if (status === 'cancelled' || status === 'expired') {
    return <StateWord color="secondary" text={t(`signed_in.awaiting.${status}`)} />;
  }
  const key =
    status === 'processing' ? 'general.state.processing' : 'signed_in.awaiting.not_yet_paid';
  return <StateWord icon="pending" color="secondary" text={t(key)} />;
}

type StateWordProps = { icon?: IconName; color: 'success' | 'error' | 'secondary'; text: string };

function StateWord({ icon, color, text }: StateWordProps) {
  const { label } = useTheme().colors;
  return (
    <View style={styles.word}>
      {icon && <Icon name={icon} size={12} color={label[color].foreground} />}
      <Text
        weight="bold"
        size={12}
        color={color}
        numberOfLines={1}
        adjustsFontSizeToFit
        allowFontScaling={false}
        style={styles.wordText}
      >
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { minHeight: 75, paddingVertical: 16, paddingStart: 68, borderRadius: 8 },
  texts: { flex: 1 },
  avatar: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 16,
    width: 40,
    alignItems: 'center',
    justifyContent: 'center',
  },
  withPhoto: { pointerEvents: 'box-none' },
  withoutPhoto: { pointerEvents: 'none' },
  paid: { alignItems: 'flex-end' },
  wordText: { maxWidth: 80, textTransform: 'uppercase' },
  word: { height: 22, flexDirection: 'row', alignItems: 'center', gap: 4 },
});
