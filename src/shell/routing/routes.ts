/**
 * Screen names as constants. The types check names that are written as strings too, so a new screen
 * needs no line here.
 */
export const Route = {
  SignedIn: 'SignedIn',
  SignedOut: 'SignedOut',
  Transaction: 'Transaction',
  CreateTransaction: 'CreateTransaction',
  ExpenseTransaction: 'ExpenseTransaction',
  IncomeTransaction: 'IncomeTransaction',
  ListPaymentTransaction: 'ListPaymentTransaction',
  EditTransaction: 'EditTransaction',
  Lists: 'Lists',
  List: 'List',
  Home: 'Home',
  Invitation: 'Invitation',
  Login: 'Login',
  InfoBox: 'InfoBox',
  Register: 'Register',
  RegisterCheckEmail: 'RegisterCheckEmail',
  RegisterWithEmail: 'RegisterWithEmail',
  ForgotPassword: 'ForgotPassword',
  ResetPassword: 'ResetPassword',
  ForgotPasswordCheckEmail: 'ForgotPasswordCheckEmail',
  LoginCheckEmail: 'LoginCheckEmail',
  PrivacyPolicy: 'PrivacyPolicy',
  BankReminder: 'BankReminder',
  NewPassword: 'NewPassword',
  CommitmentDetail: 'CommitmentDetail',
  CreateList: 'CreateList',
  EditList: 'EditList',
  ListInfo: 'ListInfo',
  EditListCurrency: 'EditListCurrency',
  EditListMember: 'EditListMember',
  JoinList: 'JoinList',
  ChooseTransactionCurrency: 'ChooseTransactionCurrency',
  ChooseTransactionDate: 'ChooseTransactionDate',
  ChooseTransactionRecurringReminder: 'ChooseTransactionRecurringReminder',
  ChooseTransactionRecurringFrequency: 'ChooseTransactionRecurringFrequency',
  ChooseTransactionPayer: 'ChooseTransactionPayer',
  ChooseTransactionCategory: 'ChooseTransactionCategory',
  ChooseTransactionReceiver: 'ChooseTransactionReceiver',
  SettlementOverview: 'SettlementOverview',
  SettlementOverviewModal: 'SettlementOverviewModal',
  FullSettlement: 'FullSettlement',
  SettlementInfo: 'SettlementInfo',
  SettlementTransactions: 'SettlementTransactions',
  SettlementPreview: 'SettlementPreview',
  PaymentMethods: 'PaymentMethods',
  FinancialAccounts: 'FinancialAccounts',
  FinancialAccountsModal: 'FinancialAccountsModal',
  FinancialAccount: 'FinancialAccount',
  FinancialAccountVerified: 'FinancialAccountVerified',
  MemberProfilePayment: 'MemberProfilePayment',
  CreatePayment: 'CreatePayment',
  CreatePaymentRequest: 'CreatePaymentRequest',
  ChooseCreatePaymentCurrency: 'ChooseCreatePaymentCurrency',
  PaymentOnboarding: 'PaymentOnboarding',
  PayPal: 'PayPal',
  PaymentRequestDetail: 'PaymentRequestDetail',
  SettledTransactions: 'SettledTransactions',
  MemberProfile: 'MemberProfile',
  Account: 'Account',
  GeneralInfo: 'GeneralInfo',
  GenericGeneralInfoContent: 'GenericGeneralInfoContent',
  Advertisement: 'Advertisement',
  ChangeEmail: 'ChangeEmail',
  ChangeNameCity: 'ChangeNameCity',
  ChangePassword: 'ChangePassword',
  LoginMethods: 'LoginMethods',
  ConnectedAccounts: 'ConnectedAccounts',
  ConnectedAccount: 'ConnectedAccount',
  Preferences: 'Preferences',
  PreferredLanguage: 'PreferredLanguage',
  PushNotificationSettings: 'PushNotificationSettings',
  EmailNotificationSettings: 'EmailNotificationSettings',
  ThemeSettings: 'ThemeSettings',
  InvitationEmail: 'InvitationEmail',
  InvitationList: 'InvitationList',
  Payments: 'Payments',
  Payment: 'Payment',
  ManageGroups: 'ManageGroups',
  CreateGroup: 'CreateGroup',
  CreateGroupModal: 'CreateGroupModal',
  EditGroup: 'EditGroup',
  ListSearch: 'ListSearch',
  AddListMember: 'AddListMember',
  AddListMembers: 'AddListMembers',
  InviteListMembers: 'InviteListMembers',
  ChooseActiveListMember: 'ChooseActiveListMember',
  DirectPay: 'DirectPay',
  SinglePaymentRequest: 'SinglePaymentRequest',
  ArchivedLists: 'ArchivedLists',
  ListInvitation: 'ListInvitation',
  DamagedLink: 'DamagedLink',
} as const;
export type Route = (typeof Route)[keyof typeof Route];

/** The bottom tabs. The root stack has other screens that are named `List` and `Payment`. */
export const TabRoute = {
  List: 'List',
  Payment: 'Payment',
  Account: 'Account',
} as const;
export type TabRoute = (typeof TabRoute)[keyof typeof TabRoute];

/** The screens of the payment stack. */
export const PaymentRoute = {
  Ideal: 'Ideal',
  PayPal: 'PayPal',
  PayPalFundingOptionList: 'PayPalFundingOptionList',
  Bancontact: 'Bancontact',
} as const;
/** The screen on which a payment starts. */
export type PaymentMethodRoute = Exclude<keyof typeof PaymentRoute, 'PayPalFundingOptionList'>;

/** The tabs of the list screen, in their order. */
export const TabItems = {
  Transactions: 'transactions',
  Balance: 'balance',
  Settlements: 'settlements',
} as const;
export type TabItems = (typeof TabItems)[keyof typeof TabItems];

/** The navigators. `App` is the root stack, which screens reach with `useAppNavigation`. */
export const NavigationId = {
  SignedOut: 'SignedOut',
  App: 'App',
  Tab: 'Tab',
  Payment: 'Payment',
  DirectPay: 'DirectPay',
  Transaction: 'Transaction',
  SinglePaymentRequest: 'SinglePaymentRequest',
  MemberProfile: 'MemberProfile',
  CreateList: 'CreateList',
} as const;
export type NavigationId = (typeof NavigationId)[keyof typeof NavigationId];
