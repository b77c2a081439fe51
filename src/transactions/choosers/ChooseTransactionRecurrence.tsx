import { StackActions } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { RecurringFrequency, RecurringReminderOffset } from '@/api/entities/enumerations';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { Page, PageVariant } from '@/ui/Page';
import { GenericOptionList } from '@/ui/rows/GenericOptionList';
import { reminderOffsetTranslationKey, repeatTranslationKey } from '../recurrence';

export const ChooseTransactionRecurringFrequency = ({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'ChooseTransactionRecurringFrequency'>) => (
  <OptionPage
    options={Object.values(RecurringFrequency)}
    chosen={route.params.frequency}
    keyOf={repeatTranslationKey}
    onChoose={(frequency) => navigation.dispatch(returnWith({ frequency }))}
  />
);

export const ChooseTransactionRecurringReminder = ({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'ChooseTransactionRecurringReminder'>) => (
  <OptionPage
    options={Object.values(RecurringReminderOffset)}
    chosen={route.params.reminderOffset}
    keyOf={reminderOffsetTranslationKey}
    onChoose={(reminderOffset) => navigation.dispatch(returnWith({ reminderOffset }))}
  />
);

const returnWith = (choice: Partial<TransactionParams['ChooseTransactionDate']>) =>
  StackActions.popTo('ChooseTransactionDate', choice, { merge: true });

type OptionPageProps<Option> = {
  options: Option[];
  chosen?: Option;
  keyOf: (option: Option) => PlainKey;
  onChoose: (option: Option) => void;
};

function OptionPage<Option extends string>({
  options,
  chosen,
  keyOf,
  onChoose,
}: OptionPageProps<Option>) {
  const { t } = useTranslation();
  return (
    <Page variant={PageVariant.Secondary} useScrollView bounces contentContainerStyle={styles.page}>
      <GenericOptionList
        data={options.map((option) => ({
          option,
          text: t(keyOf(option)),
          selected: option === chosen,
        }))}
        onPress={onChoose}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 20 },
});
