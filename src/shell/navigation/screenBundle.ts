// The one split point for screens: everything but the first screens is loaded through this file.
// With a second one, Expo would move the modules both use into a `__common` file loaded at start.

export { GeneralInfoScreen } from '@/account/info/GeneralInfoScreen';
export { GenericGeneralInfoContentScreen } from '@/account/info/GenericGeneralInfoContentScreen';
export { ConnectedAccountScreen } from '@/account/loginMethods/ConnectedAccountScreen';
export { LoginMethodsScreen } from '@/account/loginMethods/LoginMethodsScreen';
export { ChangePasswordScreen } from '@/account/password/ChangePasswordScreen';
export { ForgotPasswordCheckEmailScreen } from '@/account/password/ForgotPasswordCheckEmailScreen';
export { ForgotPasswordScreen } from '@/account/password/ForgotPasswordScreen';
export { NewPasswordScreen } from '@/account/password/NewPasswordScreen';
export { ResetPasswordScreen } from '@/account/password/ResetPasswordScreen';
export { SignedOutNewPasswordScreen } from '@/account/password/SignedOutNewPasswordScreen';
export { EmailNotificationSettingsScreen } from '@/account/preferences/EmailNotificationSettingsScreen';
export { PreferencesScreen } from '@/account/preferences/PreferencesScreen';
export { PreferredLanguageScreen } from '@/account/preferences/PreferredLanguageScreen';
export { PushNotificationSettingsScreen } from '@/account/preferences/PushNotificationSettingsScreen';
export { ThemeSettingsScreen } from '@/account/preferences/ThemeSettingsScreen';
export { AccountScreen } from '@/account/profile/AccountScreen';
export { ChangeEmailScreen } from '@/account/profile/ChangeEmailScreen';
export { ChangeNameCityScreen } from '@/account/profile/ChangeNameCityScreen';
export { PrivacyPolicyScreen } from '@/account/register/PrivacyPolicyScreen';
export { RegisterCheckEmailScreen } from '@/account/register/RegisterCheckEmailScreen';
export { RegisterScreen } from '@/account/register/RegisterScreen';
export { RegisterWithEmailScreen } from '@/account/register/RegisterWithEmailScreen';
export { LoginCheckEmailScreen } from '@/account/signIn/LoginCheckEmailScreen';
export { LoginScreen } from '@/account/signIn/LoginScreen';
export { CreateListStack } from '@/lists/create/CreateListStack';
export { ArchivedListsScreen } from '@/lists/feed/ArchivedListsScreen';
export { ListScreen } from '@/lists/list/ListScreen';
export { EditListCurrencyScreen } from '@/lists/settings/EditListCurrencyScreen';
export { EditListScreen } from '@/lists/settings/EditListScreen';
export { ListInfoScreen } from '@/lists/settings/ListInfoScreen';
export { AddListMemberScreen } from '@/members/contacts/AddListMemberScreen';
export { AddListMembersScreen } from '@/members/contacts/AddListMembersScreen';
export { EditListMemberScreen } from '@/members/edit/EditListMemberScreen';
export { CreateGroupScreen } from '@/members/groups/CreateGroupScreen';
export { EditGroupScreen } from '@/members/groups/EditGroupScreen';
export { ManageGroupsScreen } from '@/members/groups/ManageGroupsScreen';
export { InvitationScreen } from '@/members/invitations/InvitationScreen';
export { InviteListMembersScreen } from '@/members/invitations/InviteListMembersScreen';
export { JoinListScreen } from '@/members/invitations/JoinListScreen';
export { CommitmentDetailScreen } from '@/payables/details/CommitmentDetailScreen';
export { DamagedLinkScreen } from '@/payables/details/DamagedLinkScreen';
export { PaymentRequestDetailScreen } from '@/payables/details/PaymentRequestDetailScreen';
export { PaymentsScreen } from '@/payables/feed/PaymentsScreen';
export { BankReminderScreen } from '@/payments/bankAccounts/BankReminderScreen';
export { FinancialAccountScreen } from '@/payments/bankAccounts/FinancialAccountScreen';
export { FinancialAccountsScreen } from '@/payments/bankAccounts/FinancialAccountsScreen';
export { PaymentScreen } from '@/payments/checkout/PaymentScreen';
export { DirectPayScreen } from '@/payments/directPay/DirectPayScreen';
export { MemberProfilePaymentNavigator } from '@/payments/memberPayment/MemberProfilePaymentNavigator';
export { PaymentMethodsScreen } from '@/payments/methods/PaymentMethodsScreen';
export { PaymentOnboardingScreen } from '@/payments/methods/PaymentOnboardingScreen';
export { PayPalScreen } from '@/payments/methods/PayPalScreen';
export { ListSearchScreen } from '@/search/results/ListSearchScreen';
export { MemberProfileScreen } from '@/settlement/balances/MemberProfileScreen';
export { InfoBoxScreen } from '@/settlement/infoBoxes/InfoBoxScreen';
export { SettlementInfoScreen } from '@/settlement/infoBoxes/SettlementInfoScreen';
export { FullSettlementScreen } from '@/settlement/overview/FullSettlementScreen';
export {
  SettledTransactionsScreen,
  SettlementTransactionsScreen,
} from '@/settlement/overview/SettledItemsScreens';
export { SettlementOverviewScreen } from '@/settlement/overview/SettlementOverviewScreen';
export { SettlementPreviewScreen } from '@/settlement/preview/SettlementPreviewScreen';
export { SinglePaymentRequestStack } from '@/single-requests/SinglePaymentRequestStack';
export { TransactionNavigator } from '@/transactions/editor/TransactionNavigator';
export { AdvertisementScreen } from '../advertisements/AdvertisementScreen';
