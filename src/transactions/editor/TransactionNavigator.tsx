import { useTranslation } from '@/localisation/useTranslation';
import { HeaderTitle } from '@/shell/headers/headerTitles';
import { ModalStatusBar } from '@/shell/headers/ModalStatusBar';
import { NavigationId } from '@/shell/routing/routes';
import type { ScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { NestedStack, type StackTable, withCancelButton } from '@/shell/routing/screenTable';
import { isGenericIncomeListTransaction } from '@/state/transactions/genericListTransaction';
import { ChooseTransactionCategory } from '../choosers/ChooseTransactionCategory';
import { ChooseTransactionDate } from '../choosers/ChooseTransactionDate';
import {
  ChooseTransactionPayerScreen,
  ChooseTransactionReceiverScreen,
} from '../choosers/ChooseTransactionMember';
import {
  ChooseTransactionRecurringFrequency,
  ChooseTransactionRecurringReminder,
} from '../choosers/ChooseTransactionRecurrence';
import { ChooseTransactionCurrency } from '../parts/ChooseTransactionCurrency';
import { ListPaymentTransactionScreen } from '../view/ListPaymentTransactionScreen';
import { ExpenseTransactionScreen, IncomeTransactionScreen } from '../view/TransactionScreens';
import { CreateTransactionScreen } from './CreateTransactionScreen';
import { EditTransactionScreen } from './EditTransactionScreen';
import { ListTransactionProvider, useScaffold } from './state/ListTransactionProvider';
import { useTransactionListId } from './useTransactionListId';

const screens: StackTable<TransactionParams> = {
  CreateTransaction: { screen: CreateTransactionScreen },
  EditTransaction: { screen: EditTransactionScreen },

  ExpenseTransaction: { title: 'signed_in.payment.expense', screen: ExpenseTransactionScreen },
  IncomeTransaction: { title: 'signed_in.payment.income', screen: IncomeTransactionScreen },
  ListPaymentTransaction: {
    title: 'signed_in.payment.list_payment',
    screen: ListPaymentTransactionScreen,
  },

  ChooseTransactionPayer: {
    title: 'signed_in.transactions.who_paid',
    screen: ChooseTransactionPayerScreen,
    options: { headerTitle: () => <PayerTitle /> },
  },
  ChooseTransactionReceiver: {
    title: 'signed_in.transactions.who_received',
    screen: ChooseTransactionReceiverScreen,
  },
  ChooseTransactionCurrency: {
    title: 'web.titles.choose_currency',
    screen: ChooseTransactionCurrency,
  },
  ChooseTransactionRecurringFrequency: {
    title: 'signed_in.expenses.choose_repeat_title',
    screen: ChooseTransactionRecurringFrequency,
  },
  ChooseTransactionRecurringReminder: {
    title: 'signed_in.expenses.choose_reminder_title',
    screen: ChooseTransactionRecurringReminder,
  },
  ChooseTransactionDate: {
    title: 'signed_in.expenses.choose_date_title',
    screen: ChooseTransactionDate,
    options: withCancelButton,
  },
  ChooseTransactionCategory: {
    title: 'signed_in.expenses.choose_category_title',
    screen: ChooseTransactionCategory,
    options: withCancelButton,
  },
};

/** The screens that create, show and edit one transaction. They share one editing state. */
export function TransactionNavigator({ route }: ScreenProps<'Transaction'>) {
  const listId = useTransactionListId(route);
  return (
    <ListTransactionProvider listId={listId}>
      <ModalStatusBar />
      <NestedStack id={NavigationId.Transaction} screens={screens} />
    </ListTransactionProvider>
  );
}

/** Nobody pays an income: its "payer" is the member who received it. */
function PayerTitle() {
  const { t } = useTranslation();
  const isIncome = useScaffold(({ transaction }) => isGenericIncomeListTransaction(transaction));
  return (
    <HeaderTitle>
      {t(`signed_in.transactions.${isIncome ? 'income_text' : 'who_paid'}`)}
    </HeaderTitle>
  );
}
