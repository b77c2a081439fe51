import { Platform, StatusBar } from 'react-native';
import { NavigationId } from '@/shell/routing/routes';
import type { ScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { NestedStack, type StackTable, withCancelButton } from '@/shell/routing/screenTable';
import { ListTransactionProvider } from './state/ListTransactionProvider';
import { useTransactionListId } from './useTransactionListId';

const screens: StackTable<TransactionParams> = {
  CreateTransaction: { title: 'web.titles.add_expense', options: withCancelButton },
  EditTransaction: {},

  ExpenseTransaction: {},
  IncomeTransaction: {},
  ListPaymentTransaction: { title: 'signed_in.payment.list_payment' },

  ChooseTransactionPayer: { title: 'signed_in.transactions.who_paid' },
  ChooseTransactionReceiver: { title: 'signed_in.transactions.who_received' },
  ChooseTransactionCurrency: { title: 'web.titles.choose_currency' },
  ChooseTransactionRecurringFrequency: { title: 'signed_in.expenses.choose_repeat_title' },
  ChooseTransactionRecurringReminder: { title: 'signed_in.expenses.choose_reminder_title' },
  ChooseTransactionDate: {
    title: 'signed_in.expenses.choose_date_title',
    options: withCancelButton,
  },
  ChooseTransactionCategory: {
    title: 'signed_in.expenses.choose_category_title',
    options: withCancelButton,
  },
};

/** The screens that create, show and edit one transaction. They share one editing state. */
export function TransactionNavigator({ route }: ScreenProps<'Transaction'>) {
  const listId = useTransactionListId(route);
  return (
    <ListTransactionProvider listId={listId}>
      {/* iOS shows a modal as a sheet in front of a black background. */}
      {Platform.OS === 'ios' && <StatusBar barStyle="light-content" animated />}
      <NestedStack id={NavigationId.Transaction} screens={screens} />
    </ListTransactionProvider>
  );
}
