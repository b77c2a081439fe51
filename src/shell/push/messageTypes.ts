/** The values of a push message's `resource` field. */
export const PNResourceTypes = {
  PaymentRequest: 'payment_request',
  Expense: 'expense',
  Income: 'income',
  Payment: 'payment',
  Commitment: 'commitment',
  Settlement: 'settlement',
  Invitation: 'invitation',
  PersonalReminder: 'personal_reminder',
  Member: 'member',
  WeeklyReminder: 'weekly_reminder',
  RecurringTask: 'recurring_task',
  Url: 'url',
  SinglePaymentRequest: 'single_payment_request',
} as const;
export type PNResourceTypes = (typeof PNResourceTypes)[keyof typeof PNResourceTypes];

/** The values of a push message's `action` field. */
export const PNActionTypes = {
  Create: 'create',
  Update: 'update',
  Delete: 'delete',
  Accepted: 'accepted',
  Open: 'open',
  VerifyBankAccount: 'verify_bank_account',
  UnpaidCommitments: 'unpaid_commitments',
  CoupleBankAccount: 'couple_bank_account',
  Reminder: 'reminder',
  ListItemCreate: 'list_item_create',
  Declined: 'declined',
} as const;

export const PNPayableType = { Commitment: 'commitment', ListPayment: 'list_payment' } as const;

/** Where the user opened a message: an in-app toast (foreground) or a system notification. */
export const PushNotificationType = { foreground: 'foreground', background: 'background' } as const;
export type PushNotificationType = keyof typeof PushNotificationType;
