type ValueOf<Table> = Table[keyof Table];

// Lists and transactions

export const ListItemState = { Active: 'active', Deleted: 'deleted' } as const;
export type ListItemState = ValueOf<typeof ListItemState>;

/** How a member's share is calculated. Factor shares divide what is left after the exact shares. */
export const ShareType = { Exact: 'exact', Factor: 'factor', Percent: 'percent' } as const;
export type ShareType = ValueOf<typeof ShareType>;

export const RecurringFrequency = {
  Never: 'never',
  Daily: 'daily',
  Weekly: 'weekly',
  Biweekly: 'biweekly',
  Monthly: 'monthly',
  Yearly: 'yearly',
} as const;
export type RecurringFrequency = ValueOf<typeof RecurringFrequency>;

export const RecurringReminderOffset = {
  Never: 'remind_never',
  OneDay: 'one_day',
  ThreeDays: 'three_days',
  FiveDays: 'five_days',
  OneWeek: 'one_week',
  TwoWeeks: 'two_weeks',
} as const;
export type RecurringReminderOffset = ValueOf<typeof RecurringReminderOffset>;

export const ListActivityType = {
  AddExpense: 'add_expense',
  EditExpense: 'edit_expense',
  AddIncome: 'add_income',
  EditIncome: 'edit_income',
  AddListPayment: 'add_list_payment',
  ListSettled: 'list_settled',
  AcceptedMemberDeleted: 'accepted_member_deleted',
  MemberAccepted: 'member_accepted',
} as const;
export type ListActivityType = ValueOf<typeof ListActivityType>;

export const ListItemSortType = {
  PayedOn: 'payed_on',
  CreatedAt: 'created_at',
  Amount: 'amount',
  SettleCreatedAt: 'settle.created_at',
} as const;
export type ListItemSortType = ValueOf<typeof ListItemSortType>;

export const SortingFieldSort = { Asc: 'asc', Desc: 'desc' } as const;
export type SortingFieldSort = ValueOf<typeof SortingFieldSort>;

export const SettleItemState = { Committed: 'committed' } as const;
export type SettleItemState = ValueOf<typeof SettleItemState>;

export const SplitTemplateShareType = { Factor: 'factor', Percent: 'percent' } as const;
export type SplitTemplateShareType = ValueOf<typeof SplitTemplateShareType>;

/** The record types that can have an image. Each value is the first segment of the image route. */
export const ImageType = {
  Lists: 'lists',
  Users: 'users',
  Expenses: 'expenses',
  Incomes: 'incomes',
  ListPayments: 'list_payments',
  DirectPayables: 'direct_payables',
  SinglePaymentRequests: 'single_payment_requests',
} as const;
export type ImageType = ValueOf<typeof ImageType>;

// Members and list settings

export const ListInvitationState = {
  Invited: 'invited',
  Accepted: 'accepted',
  Anonymous: 'anonymous',
  Deleted: 'deleted',
  You: 'you',
} as const;
export type ListInvitationState = ValueOf<typeof ListInvitationState>;

export const ListNotificationSetting = { None: 'none', Relevant: 'relevant', All: 'all' } as const;
export type ListNotificationSetting = ValueOf<typeof ListNotificationSetting>;

// Payments and payables

export const PayableState = {
  Paid: 'paid',
  Unpaid: 'unpaid',
  Processing: 'processing',
  /** Recorded as paid outside the app. */
  Marked: 'marked',
  Deleted: 'deleted',
} as const;
export type PayableState = ValueOf<typeof PayableState>;

export const PaymentState = {
  Paid: 'paid',
  Unpaid: 'unpaid',
  Cancelled: 'cancelled',
  Processing: 'processing',
} as const;
export type PaymentState = ValueOf<typeof PaymentState>;

export const PaymentType = {
  Unknown: 'unknown',
  Ideal: 'ideal',
  PayPal: 'paypal',
  Bancontact: 'bancontact',
  /** Paid outside the app. */
  Manual: 'manual',
} as const;
export type PaymentType = ValueOf<typeof PaymentType>;

export const FundingOptionStatus = {
  PayerNoAccount: 'payer_no_account',
  BeneficiaryNoAccount: 'beneficiary_no_account',
  NoFundingOptionsPresent: 'no_funding_options_present',
  Ok: 'ok',
  Error: 'error',
} as const;
export type FundingOptionStatus = ValueOf<typeof FundingOptionStatus>;

export const FinancialAccountState = {
  Active: 'active',
  InActive: 'inactive',
  Pending: 'pending',
} as const;
export type FinancialAccountState = ValueOf<typeof FinancialAccountState>;

export const FinancialAccountPaymentMethod = {
  Bank: 'bank',
  Paypal: 'paypal',
  ManualIban: 'manual_iban',
} as const;
export type FinancialAccountPaymentMethod = ValueOf<typeof FinancialAccountPaymentMethod>;

/** Whether a payment method on a public profile can receive money. */
export const PaymentMethodState = { Active: 'active', Inactive: 'inactive' } as const;
export type PaymentMethodState = ValueOf<typeof PaymentMethodState>;

export const ReminderType = {
  ConnectPaymentMethod: 'connect_account',
  ConnectBankAccount: 'connect_bank_account',
  ConnectPayPalAccount: 'connect_paypal_account',
} as const;
export type ReminderType = ValueOf<typeof ReminderType>;

// Users, accounts and imports

export const UserState = {
  Confirmed: 'confirmed',
  New: 'new',
  Unconfirmed: 'unconfirmed',
} as const;
export type UserState = ValueOf<typeof UserState>;

export const UserFeature = {
  SinglePayments: 'single_payments',
  Ads: 'ads',
  Premium: 'premium',
  Exports: 'exports',
  SearchAndFilter: 'search_and_filter',
  PerformanceLog: 'performance_log',
} as const;
export type UserFeature = ValueOf<typeof UserFeature>;

export const EmailStatus = {
  AccountBlocked: 'account_blocked',
  AccountUnconfirmed: 'account_unconfirmed',
  AccountConfirmed: 'account_confirmed',
  AccountUnknown: 'account_unknown',
} as const;
export type EmailStatus = ValueOf<typeof EmailStatus>;

export const ImportStatus = {
  Issued: 'issued',
  Pending: 'pending',
  Finished: 'finished',
  Error: 'error',
} as const;
export type ImportStatus = ValueOf<typeof ImportStatus>;

export const ImportFormat = { Splitwise: 'splitwise_csv' } as const;
export type ImportFormat = ValueOf<typeof ImportFormat>;

// Search

export const ListSearchListItemsType = {
  Expense: 'expense',
  Income: 'income',
  ListPayment: 'list_payment',
} as const;
export type ListSearchListItemsType = ValueOf<typeof ListSearchListItemsType>;

/** The filter chips of the search. Not sent to the server. */
export enum ListSearchListItemsFilterId {
  Type,
  Participants,
  Period,
  Amount,
  Payers,
  Categories,
}
