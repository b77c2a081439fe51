export const GenericListTransactionType = {
  Expense: 'expense',
  Income: 'income',
  ListPayment: 'list_payment',
} as const;
export type GenericListTransactionType =
  (typeof GenericListTransactionType)[keyof typeof GenericListTransactionType];
