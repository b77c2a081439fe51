/*
 * Draws one payment of a settlement as a row that opens its detail screen when pressed. The
 * commitment arrives already formatted by the parent list; the row picks one of its two parties,
 * looks that member up in the store for the avatar, and colours the amount as seen from the user.
 * What closes the row depends on the commitment: a paid mark with its date, PayOrRequest, or
 * nothing.
 */
import { StyleSheet, View } from 'react-native';
import { PayableState } from '@/api/entities/enumerations';
import type { ListSettlement } from '@/api/records/balances';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { listMemberSelector } from '@/members/selectors';
import { AmountFormatSign } from '@/money/format/amounts';
import { formatTextColorV3 } from '@/money/format/colors';
import { ShortDate } from '@/money/format/ShortDate';
import { useFormat } from '@/money/format/useFormat';
import { isOpenStatus } from '@/payables/model';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { type FormattedCommitment, getCommitmentTitle } from '../commitments';
import { PayOrRequest } from '../parts/PayOrRequest';
import { TransferRow } from '../parts/TransferRow';

type CommitmentRowProps = { commitment: FormattedCommitment; settlement: ListSettlement };

export function CommitmentRow({ commitment, settlement: { settle } }: CommitmentRowProps) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const colors = useTheme().colors.label.amount;
  const { id, amount, isCurrent, isPayer, isPaid, status } = commitment;

  // A payer sees the member who receives the money. Everyone else sees the payer, which also
  // covers rows between two other members.
  const { member_id } = commitment[isPayer ? 'beneficiary' : 'payer'].member_instance;
  const member = useAppSelector((state) => listMemberSelector(state, settle.list_id, member_id));
  // Opened from a link, the list's members may not be stored yet.
  const instance = settle.member_instances.find(
    ({ member_instance }) => member_instance.member_id === member_id,
  );
  // The sign only picks the colour, as the text hides it: a payer's 1250 becomes -1250, a
  // receiver's stays 1250. A paid row ignores this value and takes the normal colour.
  const owedToUser = isPayer ? -amount.fractional : amount.fractional;

  // Paid and PayOrRequest exclude each other. An unpaid commitment of the user gets PayOrRequest
  // whatever its status, one between other members only once its status is no longer open.
  return (
    <TransferRow
      onPress={() =>
        navigation.navigate('CommitmentDetail', {
          commitmentId: id,
          settleId: settle.id,
          listId: settle.list_id,
        })
      }
    >
      <Avatar
        size={32}
        avatar={(member?.member ?? instance?.member_instance)?.avatar}
        paid={isPaid}
      />
      <View style={styles.texts}>
        <Text size={14} numberOfLines={2}>
          {getCommitmentTitle(commitment, t)}
        </Text>
        <Text
          weight="bold"
          color={isPaid ? colors.normal : formatTextColorV3(colors, owedToUser)}
          numberOfLines={1}
          adjustsFontSizeToFit
        >
          {formatAmount(amount, { sign: AmountFormatSign.HIDE })}
        </Text>
      </View>
      {isPaid && <Paid commitment={commitment} />}
      {!isPaid && (isCurrent || !isOpenStatus(status)) && (
        <PayOrRequest isOwed={commitment.isBeneficiary} status={status} />
      )}
    </TransferRow>
  );
}

function Paid({ commitment }: { commitment: FormattedCommitment }) {
  const { t } = useTranslation();
  const { success } = useTheme().colors.icon;
  const { state, updated_at, marked_as_paid_at } = commitment;
  // In the Paid state the last update serves as the moment of payment. A commitment that counts as
  // paid in another state uses the time it was marked. Both are in seconds, hence the factor 1000
  // below, and without a time the date is left out.
  const paidAt = state === PayableState.Paid ? updated_at : marked_as_paid_at;
  return (
    <View style={styles.paid}>
      <View style={styles.mark}>
        <Icon name="checkCircle" size={16} color={success.foreground} />
        <Text weight="bold" size={12} color="success" style={styles.capitals}>
          {t('signed_in.settlements.paid_text')}
        </Text>
      </View>
      {paidAt ? <ShortDate time={paidAt * 1000} size={12} color="secondary" /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  paid: { alignItems: 'flex-end', gap: 2 },
  mark: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  capitals: { textTransform: 'uppercase' },
});
