import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { DEFAULT_CATEGORY_ID } from '@/api/entities/categories';
import { ListItemState } from '@/api/entities/enumerations';
import type {
  Expense,
  ExpenseListItemContainer,
  Income,
  IncomeListItemContainer,
  RecurringTask,
} from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { hasListMembersSelector } from '@/members/selectors';
import { fetchAllListMembersThunk } from '@/members/thunks';
import { useFormat } from '@/money/format/useFormat';
import { EndedRow } from '@/payables/parts/PayableStatusRows';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { selectCategoryById } from '@/state/slices/categories';
import { Icon } from '@/ui/Icon';
import { OImage } from '@/ui/pictures/OImage';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { fetchMissingMembers } from '../missingMembers';
import { FontAwesomeCategory } from '../parts/FontAwesomeCategory';
import { isRecurring, repeatTranslationKey } from '../recurrence';
import { ParticipantsInfo } from './ParticipantsInfo';
import { ViewTransactionConversion } from './ViewTransactionConversion';
import { ViewTransactionPayer } from './ViewTransactionPayer';

type ViewTransactionProps = { container: ExpenseListItemContainer | IncomeListItemContainer };

/** An expense or an income: its picture, a card with its details, and its participants. */
export function ViewTransaction({ container }: ViewTransactionProps) {
  const dispatch = useAppDispatch();
  const item = 'expense' in container ? container.expense : container.income;
  const hasMembers = useAppSelector((state) => hasListMembersSelector(state, item.list_id));

  const loadMembers = useEffectEvent((onlyMissing: boolean, shown: typeof container) => {
    if (onlyMissing) dispatch(fetchMissingMembers(item.list_id, [shown]));
    else dispatch(fetchAllListMembersThunk(item.list_id, false)).catch(reportUnexpected);
  });
  // Runs again once the current members are there, for removed ones that the item names, and when
  // somebody has changed the item.
  useEffect(() => loadMembers(hasMembers, container), [hasMembers, container]);

  return <ParticipantsInfo item={item} header={<Details item={item} />} />;
}

function Details({ item }: { item: Expense | Income }) {
  const { formatAmount } = useFormat();
  const { border } = useTheme().colors;
  const { name, amount, source_amount, recurring_task } = item;
  const picture = item.image.image?.large;
  const isConverted = amount.currency !== source_amount.currency;

  return (
    <View style={styles.details}>
      {picture ? (
        <View style={styles.pictureRow}>
          <OImage
            source={{ uri: picture }}
            aria-label={name}
            squared
            showFullImageOnPress
            style={styles.picture}
          />
        </View>
      ) : null}
      <View style={[styles.card, { borderColor: border.primary }]}>
        <ViewTransactionCategory categoryId={item.category?.id ?? DEFAULT_CATEGORY_ID} />
        <Text weight="bold" size={20} role="heading" aria-level={2} selectable>
          {name}
        </Text>
        <Text
          weight="bold"
          size={28}
          numberOfLines={isConverted ? undefined : 1}
          adjustsFontSizeToFit={!isConverted}
        >
          {formatAmount(source_amount)}
          {isConverted && (
            <Text weight="medium" size={18} color="secondary">{` (${formatAmount(amount)})`}</Text>
          )}
        </Text>
        {isConverted && (
          <ViewTransactionConversion
            from={source_amount.currency}
            to={amount.currency}
            rate={Number(item.exchange_rate)}
          />
        )}
        <ViewTransactionPayer item={item} />
        {item.status === ListItemState.Deleted && <EndedRow status="deleted" />}
        {isRecurring(recurring_task) && (
          <>
            <GenericSeparator />
            <Recurrence task={recurring_task} />
          </>
        )}
      </View>
    </View>
  );
}

function ViewTransactionCategory({ categoryId }: { categoryId: number }) {
  const category = useAppSelector((state) => selectCategoryById(state, categoryId)?.category);
  if (!category) return null;
  return (
    <View style={styles.line}>
      <FontAwesomeCategory icon={category.icon} main_id={category.main_id} />
      <Text size={14} color="secondary" style={styles.texts}>
        {`${category.main_description} - ${category.sub_description}`}
      </Text>
    </View>
  );
}

function Recurrence({ task: { frequency, next_occurrence_at } }: { task: RecurringTask }) {
  const { t } = useTranslation();
  const { formatDateTimeToString } = useFormat();
  const { primary } = useTheme().colors.label;
  return (
    <View style={styles.line}>
      <View style={styles.icon}>
        <Icon name="recurring" size={18} color={primary.foreground} />
      </View>
      <View style={styles.texts}>
        <Text size={14}>
          {t('signed_in.recurring_transaction.repeats')} {t(repeatTranslationKey(frequency))}
        </Text>
        {next_occurrence_at ? (
          <Text size={14} color="secondary">
            {t('signed_in.recurring_transaction.next_recurrence')}{' '}
            {formatDateTimeToString(next_occurrence_at * 1000)}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  details: { gap: 30, paddingTop: 30 },
  pictureRow: { alignItems: 'center' },
  picture: { width: 100, height: 100, marginVertical: 0 },
  card: { gap: 16, padding: 16, borderWidth: 1, borderRadius: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // As wide as the payer's avatar above it.
  icon: { width: 26, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
});
