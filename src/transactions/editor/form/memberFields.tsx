import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { useFormat } from '@/money/format/useFormat';
import { useAppSelector } from '@/state/hooks';
import {
  isGenericIncomeListTransaction,
  isGenericListPaymentListTransaction,
} from '@/state/transactions/genericListTransaction';
import { HIT_SLOP_VERTICAL } from '@/ui/hitSlop';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { isRecurring, repeatTranslationKey } from '../../recurrence';
import { useScaffold } from '../state/ListTransactionProvider';
import { useOpenChooser } from './useOpenChooser';

/** Who paid, or who received an income, and when. */
export function TransactionPaidBy() {
  const { t } = useTranslation();
  const openChooser = useOpenChooser();
  const payerId = useScaffold(({ transaction }) => transaction?.payer_id);
  const isIncome = useScaffold(({ transaction }) => isGenericIncomeListTransaction(transaction));
  const paysThemselves = useScaffold(
    ({ transaction }) =>
      isGenericListPaymentListTransaction(transaction) && transaction?.receiver_id === payerId,
  );

  return (
    <MemberField
      label={t(`signed_in.transactions.${isIncome ? 'income_text' : 'paid_by_title'}`)}
      memberId={payerId}
      you={t('general.you.alternative')}
      disabled={paysThemselves}
      onPress={() => openChooser('payer')}
    >
      <DateButton onPress={() => openChooser('date')} />
    </MemberField>
  );
}

/** Who received a money transfer. */
export function TransactionReceiver({ isNew }: { isNew: boolean }) {
  const { t } = useTranslation();
  const openChooser = useOpenChooser();
  const receiverId = useScaffold(({ transaction }) => transaction?.receiver_id);
  const isAlone = useScaffold(({ members }) => members.length < 2);

  if (isNew && isAlone) {
    return (
      <Text size={14} lineHeight={20} color="secondary">
        {t('signed_in.payment.money_transfer_one_list_member')}
      </Text>
    );
  }
  return (
    <MemberField
      label={t('signed_in.transactions.who_received')}
      memberId={receiverId}
      you={t('general.you.default')}
      onPress={() => openChooser('receiver')}
    />
  );
}

type MemberFieldProps = {
  label: string;
  memberId: string | undefined;
  /** Shown in place of the user's own name. */
  you: string;
  disabled?: boolean;
  onPress: () => void;
  /** Shown next to the field. */
  children?: ReactNode;
};

function MemberField({ label, memberId, you, disabled, onPress, children }: MemberFieldProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const userId = useAppSelector(({ user }) => user.id);
  const member = useScaffold(({ members }) => members.find(({ id }) => id === memberId));
  // Somebody who has left the list meanwhile has to be replaced.
  const nickname = member ? truncateNickname(member.nickname) : t('general.select');
  const name = member?.userId === userId ? you : nickname;

  return (
    <View style={styles.column}>
      <Text size={14} color="secondary">
        {label}
      </Text>
      <View style={styles.row}>
        <FieldButton
          aria-label={`${label}: ${name}`}
          disabled={disabled}
          onPress={onPress}
          style={styles.fill}
        >
          <Avatar size={24} avatar={member?.avatar} userId={member?.userId ?? undefined} />
          <Text
            color={disabled ? colors.field.disabled : 'primary'}
            numberOfLines={1}
            style={styles.fill}
          >
            {name}
          </Text>
          <Icon name="chevronsUpDown" size={14} color={colors.label.secondary.foreground} />
        </FieldButton>
        {children}
      </View>
    </View>
  );
}

function DateButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { highlight } = useTheme().colors.label;
  const { formatDateShort } = useFormat();
  const date = useScaffold(({ transaction }) => transaction?.date ?? '');
  const task = useScaffold(({ transaction }) =>
    isGenericListPaymentListTransaction(transaction)
      ? undefined
      : transaction?.recurring_task_attributes,
  );
  const hasRecurring = isRecurring(task);
  const text = formatDateShort(date, false, false);
  const label = `${t('search.filters.period')}: ${text}`;

  return (
    <FieldButton
      aria-label={hasRecurring ? `${label}, ${t(repeatTranslationKey(task.frequency))}` : label}
      onPress={onPress}
      style={styles.date}
    >
      <Text size={14} numberOfLines={1} adjustsFontSizeToFit style={styles.dateText}>
        {text}
      </Text>
      {hasRecurring && <Icon name="recurring" size={16} color={highlight.foreground} />}
    </FieldButton>
  );
}

function FieldButton({ style, ...props }: ComponentProps<typeof PressableOpacity>) {
  const { background } = useTheme().colors.field.normal;
  return (
    <PressableOpacity
      hitSlop={HIT_SLOP_VERTICAL}
      style={[styles.button, { backgroundColor: background }, style]}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  column: { gap: 6 },
  row: { flexDirection: 'row', gap: 12 },
  fill: { flex: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 36,
    paddingHorizontal: 8,
    borderRadius: 6,
  },
  // As wide as the fields below it, and wider where a language or the icon needs it.
  date: { minWidth: 120, maxWidth: '55%', justifyContent: 'center' },
  dateText: { flexShrink: 1 },
});
