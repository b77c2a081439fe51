import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { Platform } from 'react-native';
import type { Translate } from '@/localisation/i18n';
import type { PlainKey } from '@/localisation/keys';
import {
  createHeaderLeftIcon,
  createHeaderLeftLabel,
  createHeaderRightIcon,
  createHeaderRightLabel,
} from '../headers/headerButtons';
import { createHeaderLogo } from '../headers/headerTitles';
import type { AppNavigation, AppParams, ScreenProps } from '../routing/screenParams';
import { lazyScreen } from './lazyScreen';

type Row<Name extends keyof AppParams> = {
  title?: PlainKey;
  /** Until there is one, the screen says that it is still to come. */
  screen?: ComponentType<ScreenProps<Name>>;
  options?: (screen: ScreenProps<Name> & { t: Translate }) => NativeStackNavigationOptions;
};

export type Screens = { [Name in keyof AppParams]?: Row<Name> };

const withoutHeader = () => ({ headerShown: false });

const cancelOnTheLeft = ({ navigation, t }: { navigation: AppNavigation; t: Translate }) => ({
  headerLeft: createHeaderLeftLabel(t('general.cancel'), { onPress: () => navigation.goBack() }),
});

/** Screens that slide in from the side. */
export const cards: Screens = {
  FinancialAccounts: { title: 'signed_in.payment_methods.bank_account' },
  Advertisement: {
    screen: lazyScreen(
      () => import('../advertisements/AdvertisementScreen'),
      'AdvertisementScreen',
    ),
  },
  FinancialAccount: { title: 'signed_in.payment_methods.bank_account' },
  ArchivedLists: {
    title: 'signed_in.list.archived',
    screen: lazyScreen(() => import('@/lists/feed/ArchivedListsScreen'), 'ArchivedListsScreen'),
  },
  ForgotPasswordCheckEmail: {
    title: 'web.titles.forgot_password',
    screen: lazyScreen(
      () => import('@/account/password/ForgotPasswordCheckEmailScreen'),
      'ForgotPasswordCheckEmailScreen',
    ),
  },
  ListInfo: {
    title: 'web.titles.list_info',
    options: ({ navigation, route, t }) => ({
      headerRight: createHeaderRightLabel(t('general.edit'), {
        onPress: () => navigation.navigate('EditList', { listId: route.params.id }),
      }),
    }),
  },
  AddListMember: { title: 'signed_in.list.add_member' },
  InviteListMembers: {
    title: 'signed_in.list.invite_members',
    options: ({ navigation }) => ({
      presentation: 'modal',
      headerShadowVisible: false,
      headerLeft: createHeaderLeftIcon('close', { onPress: navigation.goBack }),
    }),
  },
  List: {
    options: ({ navigation, route, t }) => ({
      headerRight: createHeaderRightIcon('settings', {
        'aria-label': t('web.titles.list_info'),
        onPress: () => navigation.navigate('ListInfo', { id: route.params.id }),
      }),
    }),
  },
  PrivacyPolicy: {
    options: () => ({ headerTitle: createHeaderLogo() }),
    screen: lazyScreen(
      () => import('@/account/register/PrivacyPolicyScreen'),
      'PrivacyPolicyScreen',
    ),
  },
  SettlementOverview: {},
  FullSettlement: {},
  SettlementTransactions: { title: 'tabs.transactions' },
  SettlementPreview: { title: 'web.titles.settlement_preview' },
  SettledTransactions: { title: 'tabs.transactions' },
  ManageGroups: { title: 'groups.manage.title' },
  CreateGroup: { title: 'groups.create.title' },
  EditGroup: { title: 'groups.edit.title' },
  MemberProfile: { title: 'signed_in.balance.balance' },
  ListSearch: {
    options: () =>
      Platform.OS === 'ios'
        ? {
            animation: 'fade_from_bottom',
            animationDuration: 100,
            animationMatchesGesture: true,
            fullScreenGestureEnabled: false,
          }
        : {},
  },
  GeneralInfo: { title: 'signed_in.info.info' },
  GenericGeneralInfoContent: { options: ({ route, t }) => ({ title: t(route.params.titleKey) }) },
  ChangePassword: {
    title: 'signed_in.change_password.title',
    screen: lazyScreen(
      () => import('@/account/password/ChangePasswordScreen'),
      'ChangePasswordScreen',
    ),
  },
  NewPassword: {
    title: 'signed_out.register.new_password',
    screen: lazyScreen(() => import('@/account/password/NewPasswordScreen'), 'NewPasswordScreen'),
  },
  ChangeEmail: { title: 'signed_in.change_email.title' },
  ChangeNameCity: { title: 'dialog.change_name_city.title' },
  Preferences: { title: 'signed_in.account.preferences' },
  PreferredLanguage: { title: 'signed_in.preferences.preferred_language' },
  PushNotificationSettings: { title: 'signed_in.preferences.push_notifications' },
  EmailNotificationSettings: { title: 'signed_in.preferences.email_notifications' },
  ThemeSettings: { title: 'signed_in.preferences.app_theme' },
  FinancialAccountVerified: { title: 'signed_in.payment_methods.bank_account' },
  PayPal: { title: 'signed_in.payment_methods.paypal' },
  PaymentMethods: { title: 'signed_in.payment_methods.payment_methods' },
  LoginMethods: { title: 'signed_in.login_methods.title' },
  ConnectedAccount: { title: 'signed_in.login_methods.disconnect_account' },
  ResetPassword: {
    title: 'signed_out.reset_password.title',
    screen: lazyScreen(
      () => import('@/account/password/ResetPasswordScreen'),
      'ResetPasswordScreen',
    ),
  },
};

/** Screens that lie above the others and close. */
export const modals: Screens = {
  EditList: { title: 'web.titles.list_edit', options: cancelOnTheLeft },
  Transaction: { options: withoutHeader },
  CreateGroupModal: { title: 'groups.create.title' },
  CommitmentDetail: { title: 'signed_in.settlements.full_settlement' },
  EditListCurrency: { title: 'web.titles.choose_currency', options: cancelOnTheLeft },
  EditListMember: { title: 'web.titles.edit_member' },
  AddListMembers: { title: 'signed_in.list.add_members' },
  JoinList: {},
  PaymentOnboarding: {},
  SettlementInfo: { title: 'signed_in.settlements.about' },
  MemberProfilePayment: { options: withoutHeader },
  SettlementOverviewModal: {},
  InfoBox: {},
  BankReminder: { title: 'signed_in.bank_reminder.title' },
  FinancialAccountsModal: { title: 'signed_in.payment_methods.bank_account' },
  PaymentRequestDetail: { title: 'signed_in.payment_request.payment_request' },
  Payment: { options: withoutHeader },
  CreateList: { options: withoutHeader },
  DirectPay: { options: withoutHeader },
  SinglePaymentRequest: { options: withoutHeader },
};
