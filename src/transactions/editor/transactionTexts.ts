import { GenericListTransactionType } from '@/state/transactions/transactionType';

/** The editor's text keys for each type of transaction. */
export const TRANSACTION_TEXTS = {
  [GenericListTransactionType.Expense]: {
    name: 'signed_in.payment.expense',
    newTitle: 'web.titles.add_expense',
    created: 'toasts.transactions.expense_created',
    updated: 'toasts.transactions.expense_updated',
    deleteDialog: 'dialog.delete_expense',
    deleted: 'toasts.transactions.expense_deleted',
  },
  [GenericListTransactionType.Income]: {
    name: 'signed_in.payment.income',
    newTitle: 'web.titles.add_income',
    created: 'toasts.transactions.income_created',
    updated: 'toasts.transactions.income_updated',
    deleteDialog: 'dialog.delete_income',
    deleted: 'toasts.transactions.income_deleted',
  },
  [GenericListTransactionType.ListPayment]: {
    name: 'signed_in.payment.money_transfer',
    newTitle: 'web.titles.add_money_transfer',
    created: 'toasts.transactions.money_transfer_created',
    updated: 'toasts.transactions.money_transfer_updated',
    deleteDialog: 'dialog.delete_money_transfer',
    deleted: 'toasts.transactions.list_payment_deleted',
  },
} as const;
