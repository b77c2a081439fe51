import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RecurringFrequency, RecurringReminderOffset } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { createHeaderRightLabel } from '@/shell/headers/headerButtons';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import { useStableCallback } from '@/state/useStableCallback';
import { useToday } from '@/state/useToday';
import { SelectDate } from '@/ui/calendar/SelectDate';
import { Page, PageVariant } from '@/ui/Page';
import { GenericOptionRow } from '@/ui/rows/GenericOptionRow';
import { Text } from '@/ui/Text';
import { useListTransaction, useScaffold } from '../editor/state/ListTransactionProvider';
import { TRAction } from '../editor/state/listTransactionReducer';
import { nextOccurrence, reminderOffsetTranslationKey, repeatTranslationKey } from '../recurrence';

/** Date, repetition and reminder. They reach the editing state only with "Done". */
export function ChooseTransactionDate({
  navigation,
  route: { params },
}: InnerScreenProps<TransactionParams, 'ChooseTransactionDate'>) {
  const { t } = useTranslation();
  const { dispatchTransaction } = useListTransaction();
  const transaction = useScaffold((scaffold) => scaffold.transaction);
  const today = useToday();
  const [date, setDate] = useState(params.date ?? transaction?.date ?? today);

  const canRepeat = transaction?.type !== GenericListTransactionType.ListPayment;
  const task = transaction?.recurring_task_attributes;
  const frequency = params.frequency ?? task?.frequency ?? RecurringFrequency.Never;
  const reminderOffset =
    params.reminderOffset ?? task?.reminder_offset ?? RecurringReminderOffset.Never;

  const confirm = useStableCallback(() => {
    dispatchTransaction({ action: TRAction.Date, payload: date });
    if (canRepeat) {
      dispatchTransaction({ action: TRAction.SetRecurringReminderOffset, payload: reminderOffset });
      dispatchTransaction({ action: TRAction.SetRecurringFrequency, payload: frequency });
    }
    navigation.popTo(params.backRoute, {}, { merge: true });
  });

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: createHeaderRightLabel(t('general.done'), { onPress: confirm }),
    });
  }, [navigation, t, confirm]);

  return (
    <Page variant={PageVariant.Secondary} useScrollView bounces>
      <View style={styles.content}>
        <SelectDate currentDate={date} onDateSelect={setDate} />
        {canRepeat && (
          <GenericOptionRow
            name={t('signed_in.expenses.repeat')}
            value={t(repeatTranslationKey(frequency))}
            onPressCell={() =>
              navigation.navigate('ChooseTransactionRecurringFrequency', { frequency })
            }
          />
        )}
        {canRepeat && frequency !== RecurringFrequency.Never && (
          <>
            <NextOccurrence
              isIncome={transaction?.type === GenericListTransactionType.Income}
              date={nextOccurrence(frequency, date, today)}
            />
            <GenericOptionRow
              name={t('signed_in.expenses.reminder')}
              value={t(reminderOffsetTranslationKey(reminderOffset))}
              onPressCell={() =>
                navigation.navigate('ChooseTransactionRecurringReminder', { reminderOffset })
              }
            />
          </>
        )}
      </View>
    </Page>
  );
}

function NextOccurrence({ isIncome, date }: { isIncome: boolean; date?: Date }) {
  const { t } = useTranslation();
  const { formatDateShort } = useFormat();
  const label = t(
    `signed_in.recurring_transaction.next_${isIncome ? 'income' : 'expense'}_recurrence`,
  );
  return (
    <Text size={14} color="secondary" style={styles.next}>
      {date ? `${label} ${formatDateShort(date, false, false)}` : label}
    </Text>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingTop: 8, paddingHorizontal: 16 },
  next: { marginBottom: 4, paddingHorizontal: 12 },
});
