import { StyleSheet, View } from 'react-native';
import type { PayableItemContainer } from '@/api/records/payables';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { usePublicProfile } from '@/payments/publicProfiles';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { ButtonFace, ButtonSize, ButtonVariant } from '@/ui/Button';
import { Icon, type IconName } from '@/ui/Icon';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { baseTheme } from '@/ui/theme/baseTheme';
import { useTheme } from '@/ui/theme/useTheme';
import { getPayableInfo } from '../model';
import { DashedProgress } from '../parts/DashedProgress';
import { ListPicture } from '../parts/ListPicture';
import { getSinglePaymentRequestItemContainerSelector } from '../selectors';
import { type BadgeState, type CellPicture, cellContent } from './cellContent';

export const CELL_RADIUS = 12;
const PICTURE_SIZE = 48;

type PaymentListCellProps = {
  container: PayableItemContainer;
  now: number;
  isHighlighted?: boolean;
  onPress: (container: PayableItemContainer) => void;
};

/** A row of the payments tab, for a payable of any kind. */
export function PaymentListCell({ container, now, isHighlighted, onPress }: PaymentListCellProps) {
  const { t } = useTranslation();
  const { formatAmount, formatName } = useFormat();
  const { amount: amountColors } = useTheme().colors.label;
  const userId = useAppSelector(({ user }) => user.id);
  const listName = useAppSelector((state) => selectList(state, listIdOf(container))?.list.name);
  const request = useAppSelector((state) =>
    getSinglePaymentRequestItemContainerSelector(state, requestIdOf(container)),
  );

  const cell = cellContent(container, {
    t,
    formatAmount,
    formatName,
    userId,
    now,
    listName,
    request,
  });
  if (!cell) return null;

  const dueColor = cell.isPayer ? amountColors.negative : amountColors.positive;
  return (
    <PressableRow
      isHighlighted={isHighlighted}
      onPress={() => onPress(container)}
      style={styles.cell}
    >
      <Picture {...cell.picture} />
      <View style={styles.details}>
        <Text size={14} color="secondary" numberOfLines={cell.isSubtitleWhole ? undefined : 1}>
          {cell.subtitle}
        </Text>
        <View style={styles.titleRow}>
          <Text numberOfLines={2} style={styles.title}>
            {cell.title}
          </Text>
          {cell.amount && (
            <Text
              color={cell.isDue ? dueColor : amountColors.normal}
              numberOfLines={1}
              style={[styles.amount, cell.isStruckThrough && baseTheme.helpers.lineThrough]}
            >
              {formatAmount(cell.amount)}
            </Text>
          )}
        </View>
        <View style={styles.statusRow}>
          {cell.badge && <StateBadge state={cell.badge} text={cell.badgeText} />}
          {cell.hasButton && (
            <View style={styles.button}>
              <ButtonFace
                size={ButtonSize.Nano}
                variant={cell.isPayer ? ButtonVariant.Primary : ButtonVariant.Secondary}
              >
                {t(`signed_in.balance.${cell.isPayer ? 'pay' : 'request'}`)}
              </ButtonFace>
            </View>
          )}
        </View>
      </View>
    </PressableRow>
  );
}

function listIdOf(container: PayableItemContainer) {
  if ('single_payable' in container || 'single_payment_request' in container) return '';
  return getPayableInfo(container).listId ?? '';
}

const requestIdOf = (container: PayableItemContainer) =>
  'single_payable' in container ? container.single_payable.single_payment_request_id : '';

function Picture({ listId, userId, avatar: given, grayscale, progress }: CellPicture) {
  const { background } = useTheme().colors.container.secondary;
  const profile = usePublicProfile({ id: given ? undefined : userId });
  const avatar = given ?? profile?.public_profile.avatar;
  const image = { uri: avatar?.image?.small };
  const person = { userId, initials: avatar?.initials, image, grayscale };

  if (progress)
    return <DashedProgress {...progress} size={PICTURE_SIZE} profileImageProps={person} />;
  if (listId === undefined) return <ProfileImage {...person} size={PICTURE_SIZE} />;
  return (
    <View style={styles.square}>
      <ListPicture listId={listId} size={36} radius={8} />
      <View style={[styles.plate, { backgroundColor: background }]}>
        <ProfileImage {...person} size={24} />
      </View>
    </View>
  );
}

const BADGES: Record<BadgeState, { icon: IconName; key: PlainKey }> = {
  paid: { icon: 'checkCircle', key: 'signed_in.awaiting.paid' },
  processing: { icon: 'pending', key: 'general.state.processing' },
  pending: { icon: 'pending', key: 'signed_in.awaiting.not_yet_paid' },
  declined: { icon: 'closeCircle', key: 'signed_in.awaiting.declined' },
  cancelled: { icon: 'closeCircle', key: 'signed_in.awaiting.cancelled' },
  expired: { icon: 'expired', key: 'signed_in.awaiting.expired' },
};

function StateBadge({ state, text }: { state: BadgeState; text?: string }) {
  const { t } = useTranslation();
  const colors = useTheme().colors.state[state === 'processing' ? 'pending' : state];
  const { icon, key } = BADGES[state];
  return (
    <View style={[styles.badge, { backgroundColor: colors.background }]}>
      <Icon name={icon} size={12} color={colors.foreground} />
      <Text
        size={12}
        color={colors}
        numberOfLines={1}
        adjustsFontSizeToFit
        allowFontScaling={false}
        style={styles.badgeText}
      >
        {text ?? t(key)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: {
    minHeight: 95,
    gap: 8,
    paddingVertical: 16,
    paddingHorizontal: 10,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: CELL_RADIUS,
  },
  square: { width: PICTURE_SIZE, height: PICTURE_SIZE },
  plate: { position: 'absolute', bottom: 0, end: 0, padding: 2, borderRadius: 14 },
  details: { flex: 1, gap: 5 },
  titleRow: { flexDirection: 'row', alignItems: 'flex-start', gap: 4, paddingBottom: 6 },
  title: { flex: 1 },
  amount: { flexShrink: 0 },
  statusRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  button: { marginStart: 'auto' },
  badge: {
    height: 21,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    borderRadius: 12,
  },
  badgeText: { flexShrink: 1, textTransform: 'uppercase' },
});
