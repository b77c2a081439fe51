/*
 * Declares the routes of the root stack, apart from SignedIn and SignedOut, as two tables of rows
 * that join a screen with its title key and header options. The table a route stands in decides
 * whether it slides in as a card or opens as a modal, unless its own options say otherwise. Nearly
 * all screens are given to `laterScreen` by their export name in the screen bundle, so that this
 * module doesn't import them itself. Route names matter outside these tables too: deep links point
 * to them, and the address bar shows them for screens without a link.
 */
import { Platform } from 'react-native';
import { createHeaderRightIcon, createHeaderRightLabel } from '../headers/headerButtons';
import { createHeaderLogo } from '../headers/headerTitles';
import type { AppParams, ScreenProps } from '../routing/screenParams';
import { type ScreenRow, withBackArrow, withCloseIcon } from '../routing/screenTable';
import { InvitationLinkScreen } from './InvitationLinkScreen';
import { laterScreen } from './laterScreen';

/**
 * Makes the two tables complete together. `cards` is checked with `satisfies`, which keeps its
 * exact keys, and `modals` must then hold precisely the names that are left. A new route in
 * `AppParams` therefore fails to compile until it has a row, and so does a row that stands in both
 * tables.
 */
type Screens = {
  /**
   * Each row is typed with the props of its own route, so that an options callback knows which
   * `route.params` it can read.
   */
  [Name in Exclude<keyof AppParams, 'SignedIn' | 'SignedOut'>]: ScreenRow<ScreenProps<Name>>;
};

/**
 * Hides the header of the root stack. Several routes that use it, such as Transaction and
 * CreateList, hold nested screens of their own. The object is shared between rows, so spread it to
 * add options, as ListSearch does, and don't change it in place.
 */
export const withoutHeader = { headerShown: false };

/**
 * Shared by both invitation routes, which open without an animation and can't be swiped away. `as
 * const` keeps `'none'` a literal type; as a plain string it would not fit the `animation` option.
 */
const invitationLink = {
  screen: InvitationLinkScreen,
  options: { animation: 'none', gestureEnabled: false },
} as const;

/** Routes of the root stack that slide in from the side. */
export const cards = {
  InvitationList: invitationLink,
  InvitationEmail: invitationLink,
  FinancialAccounts: {
    title: 'signed_in.payment_methods.bank_account',
    screen: laterScreen('FinancialAccountsScreen'),
  },
  Advertisement: {
    screen: laterScreen('AdvertisementScreen'),
  },
  FinancialAccount: {
    title: 'signed_in.payment_methods.bank_account',
    screen: laterScreen('FinancialAccountScreen'),
  },
  ArchivedLists: {
    title: 'signed_in.list.archived',
    screen: laterScreen('ArchivedListsScreen'),
  },
  ForgotPasswordCheckEmail: {
    title: 'web.titles.forgot_password',
    screen: laterScreen('ForgotPasswordCheckEmailScreen'),
  },
  ListInfo: {
    title: 'web.titles.list_info',
    screen: laterScreen('ListInfoScreen'),
    // A function, because the button needs the params of the open route and the translation.
    options: ({ navigation, route, t }) => ({
      headerRight: createHeaderRightLabel(t('general.edit'), {
        // The param changes its name on the way: this route calls the list `id`, but EditList
        // expects `listId`. List 1 is open here as `{ id: '1' }` and is edited as `{ listId: '1'
        // }`.
        onPress: () => navigation.navigate('EditList', { listId: route.params.id }),
      }),
    }),
  },
  AddListMember: { title: 'signed_in.list.add_member', screen: laterScreen('AddListMemberScreen') },
  InviteListMembers: {
    title: 'signed_in.list.invite_members',
    screen: laterScreen('InviteListMembersScreen'),
    // Opens as a modal although it stands among the cards. `withCloseIcon` takes the whole props,
    // so they aren't destructured here, and it is spread last, so its options win over the two
    // above wherever both set the same one.
    options: (props) => ({
      presentation: 'modal',
      headerShadowVisible: false,
      ...withCloseIcon(props),
    }),
  },
  List: {
    screen: laterScreen('ListScreen'),
    // The icon has no text, so `aria-label` gives it a name for screen readers, the same one that
    // ListInfo has as its title.
    options: ({ navigation, route, t }) => ({
      headerRight: createHeaderRightIcon('settings', {
        'aria-label': t('web.titles.list_info'),
        // ListInfo names its param `id` as well, so the id of the open list is passed on
        // unchanged.
        onPress: () => navigation.navigate('ListInfo', { id: route.params.id }),
      }),
    }),
  },
  PrivacyPolicy: {
    options: { headerTitle: createHeaderLogo() },
    screen: laterScreen('PrivacyPolicyScreen'),
  },
  SettlementOverview: { screen: laterScreen('SettlementOverviewScreen') },
  FullSettlement: { screen: laterScreen('FullSettlementScreen') },
  SettlementTransactions: {
    title: 'tabs.transactions',
    screen: laterScreen('SettlementTransactionsScreen'),
  },
  SettlementPreview: {
    title: 'web.titles.settlement_preview',
    screen: laterScreen('SettlementPreviewScreen'),
  },
  SettledTransactions: {
    title: 'tabs.transactions',
    screen: laterScreen('SettledTransactionsScreen'),
  },
  ManageGroups: { title: 'groups.manage.title', screen: laterScreen('ManageGroupsScreen') },
  CreateGroup: { title: 'groups.create.title', screen: laterScreen('CreateGroupScreen') },
  EditGroup: { title: 'groups.edit.title', screen: laterScreen('EditGroupScreen') },
  MemberProfile: { title: 'signed_in.balance.balance', screen: laterScreen('MemberProfileScreen') },
  ListSearch: {
    title: 'search.input.placeholder',
    options: {
      ...withoutHeader,
      ...(Platform.OS === 'ios' && {
        animation: 'fade_from_bottom',
        animationDuration: 100,
        animationMatchesGesture: true,
        fullScreenGestureEnabled: false,
      }),
    },
    screen: laterScreen('ListSearchScreen'),
  },
  GeneralInfo: { title: 'signed_in.info.info', screen: laterScreen('GeneralInfoScreen') },
  GenericGeneralInfoContent: {
    // The title comes from the route instead of the row, since one screen serves several texts.
    // `titleKey` is a translation key, not the finished title, so whoever navigates here must pass
    // it untranslated.
    options: ({ route, t }) => ({ title: t(route.params.titleKey) }),
    screen: laterScreen('GenericGeneralInfoContentScreen'),
  },
  ChangePassword: {
    title: 'signed_in.change_password.title',
    screen: laterScreen('ChangePasswordScreen'),
  },
  NewPassword: {
    title: 'signed_out.register.new_password',
    screen: laterScreen('NewPasswordScreen'),
  },
  ChangeEmail: { title: 'signed_in.change_email.title', screen: laterScreen('ChangeEmailScreen') },
  ChangeNameCity: {
    title: 'dialog.change_name_city.title',
    screen: laterScreen('ChangeNameCityScreen'),
  },
  Preferences: { title: 'signed_in.account.preferences', screen: laterScreen('PreferencesScreen') },
  PreferredLanguage: {
    title: 'signed_in.preferences.preferred_language',
    screen: laterScreen('PreferredLanguageScreen'),
  },
  PushNotificationSettings: {
    title: 'signed_in.preferences.push_notifications',
    screen: laterScreen('PushNotificationSettingsScreen'),
  },
  EmailNotificationSettings: {
    title: 'signed_in.preferences.email_notifications',
    screen: laterScreen('EmailNotificationSettingsScreen'),
  },
  ThemeSettings: {
    title: 'signed_in.preferences.app_theme',
    screen: laterScreen('ThemeSettingsScreen'),
  },
  FinancialAccountVerified: {
    title: 'signed_in.payment_methods.bank_account',
    screen: laterScreen('FinancialAccountsScreen'),
  },
  PayPal: { title: 'signed_in.payment_methods.paypal', screen: laterScreen('PayPalScreen') },
  PaymentMethods: {
    title: 'signed_in.payment_methods.payment_methods',
    screen: laterScreen('PaymentMethodsScreen'),
  },
  LoginMethods: {
    title: 'signed_in.login_methods.title',
    screen: laterScreen('LoginMethodsScreen'),
  },
  ConnectedAccount: {
    title: 'signed_in.login_methods.disconnect_account',
    screen: laterScreen('ConnectedAccountScreen'),
  },
  ResetPassword: {
    title: 'signed_out.reset_password.title',
    screen: laterScreen('ResetPasswordScreen'),
  },
} satisfies Partial<Screens>;

/** All other routes of the root stack, which open as modals. */
export const modals: Omit<Screens, keyof typeof cards> = {
  EditList: {
    title: 'web.titles.list_edit',
    screen: laterScreen('EditListScreen'),
  },
  Transaction: { options: withoutHeader, screen: laterScreen('TransactionNavigator') },
  CreateGroupModal: {
    title: 'groups.create.title',
    screen: laterScreen('CreateGroupScreen'),
    options: withBackArrow,
  },
  CommitmentDetail: {
    title: 'signed_in.settlements.full_settlement',
    screen: laterScreen('CommitmentDetailScreen'),
  },
  EditListCurrency: {
    title: 'web.titles.choose_currency',
    screen: laterScreen('EditListCurrencyScreen'),
  },
  EditListMember: { title: 'web.titles.edit_member', screen: laterScreen('EditListMemberScreen') },
  AddListMembers: {
    title: 'signed_in.list.add_members',
    screen: laterScreen('AddListMembersScreen'),
    // Offers the invitation by email as another way to add someone to the same list.
    options: ({ navigation, route, t }) => ({
      headerRight: createHeaderRightIcon('email', {
        'aria-label': t('signed_in.share.invite_email'),
        // Passes the params on whole, so the two routes have to agree on them. A param that
        // AddListMember comes to require must be added to AddListMembers too.
        onPress: () => navigation.navigate('AddListMember', route.params),
      }),
    }),
  },
  JoinList: { title: 'signed_in.invitations.join_list', screen: laterScreen('JoinListScreen') },
  PaymentOnboarding: {
    screen: laterScreen('PaymentOnboardingScreen'),
    options: ({ navigation, t }) => ({
      // Both options are needed to leave Skip as the only header button: this one draws nothing on
      // the left, and `headerBackVisible` hides the back button of the native header.
      headerLeft: () => null,
      headerBackVisible: false,
      headerRight: createHeaderRightLabel(t('general.skip'), {
        // Skipping returns to the screen beneath, whichever one opened the onboarding, so no
        // target is named.
        onPress: () => navigation.goBack(),
      }),
    }),
  },
  SettlementInfo: {
    title: 'signed_in.settlements.about',
    screen: laterScreen('SettlementInfoScreen'),
  },
  MemberProfilePayment: {
    options: withoutHeader,
    screen: laterScreen('MemberProfilePaymentNavigator'),
  },
  SettlementOverviewModal: { screen: laterScreen('SettlementOverviewScreen') },
  InfoBox: { screen: laterScreen('InfoBoxScreen') },
  BankReminder: {
    title: 'signed_in.bank_reminder.title',
    screen: laterScreen('BankReminderScreen'),
  },
  FinancialAccountsModal: {
    title: 'signed_in.payment_methods.bank_account',
    screen: laterScreen('FinancialAccountsScreen'),
  },
  PaymentRequestDetail: {
    title: 'signed_in.payment_request.payment_request',
    screen: laterScreen('PaymentRequestDetailScreen'),
  },
  DamagedLink: { title: 'errors.404.title', screen: laterScreen('DamagedLinkScreen') },
  Payment: { options: withoutHeader, screen: laterScreen('PaymentScreen') },
  CreateList: { screen: laterScreen('CreateListStack'), options: withoutHeader },
  DirectPay: { options: withoutHeader, screen: laterScreen('DirectPayScreen') },
  SinglePaymentRequest: {
    screen: laterScreen('SinglePaymentRequestStack'),
    options: withoutHeader,
  },
};
