import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { type ComponentType, useState } from 'react';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { createHeaderLogo } from '../headers/headerTitles';
import { ComingSoonScreen } from '../routing/ComingSoonScreen';
import { NavigationId } from '../routing/routes';
import type { InnerScreenProps, SignedOutParams } from '../routing/screenParams';
import { useStackLook } from '../routing/useStackLook';
import { firstSignedOutRoute, HomeScreen, LoginScreen } from './firstScreens';
import { lazyScreen } from './lazyScreen';

const Stack = createNativeStackNavigator<SignedOutParams, typeof NavigationId.SignedOut>();

type Screens = {
  [Name in keyof SignedOutParams]: {
    screen?: ComponentType<InnerScreenProps<SignedOutParams, Name>>;
    title: PlainKey;
    headerShadowVisible?: boolean;
  };
};

// The header shows the logo. Browsers show the titles in their tabs.
const screens: Screens = {
  Home: {
    title: 'web.titles.home_title',
    screen: HomeScreen,
  },
  Invitation: { title: 'web.titles.invitation' },
  Login: {
    title: 'web.titles.login',
    screen: LoginScreen,
  },
  LoginCheckEmail: {
    title: 'web.titles.check_mail',
    screen: lazyScreen(
      () => import('@/account/signIn/LoginCheckEmailScreen'),
      'LoginCheckEmailScreen',
    ),
  },
  ForgotPassword: {
    title: 'web.titles.forgot_password',
    headerShadowVisible: true,
    screen: lazyScreen(
      () => import('@/account/password/ForgotPasswordScreen'),
      'ForgotPasswordScreen',
    ),
  },
  ForgotPasswordCheckEmail: {
    title: 'web.titles.check_mail',
    headerShadowVisible: true,
    screen: lazyScreen(
      () => import('@/account/password/ForgotPasswordCheckEmailScreen'),
      'ForgotPasswordCheckEmailScreen',
    ),
  },
  NewPassword: {
    title: 'signed_out.register.new_password',
    headerShadowVisible: true,
    screen: lazyScreen(
      () => import('@/account/password/SignedOutNewPasswordScreen'),
      'SignedOutNewPasswordScreen',
    ),
  },
  Register: {
    title: 'web.titles.register',
    screen: lazyScreen(() => import('@/account/register/RegisterScreen'), 'RegisterScreen'),
  },
  RegisterWithEmail: {
    title: 'web.titles.register',
    screen: lazyScreen(
      () => import('@/account/register/RegisterWithEmailScreen'),
      'RegisterWithEmailScreen',
    ),
  },
  RegisterCheckEmail: {
    title: 'web.titles.check_mail',
    screen: lazyScreen(
      () => import('@/account/register/RegisterCheckEmailScreen'),
      'RegisterCheckEmailScreen',
    ),
  },
};

/** What people see before they have signed in. */
export function SignedOutNavigation() {
  const { t } = useTranslation();
  const look = useStackLook();
  const [initialRouteName] = useState<keyof SignedOutParams>(useAppSelector(firstSignedOutRoute));
  return (
    <Stack.Navigator id={NavigationId.SignedOut} initialRouteName={initialRouteName} {...look}>
      {Object.entries(screens).map(([name, { screen = ComingSoonScreen, title, ...options }]) => (
        <Stack.Screen
          key={name}
          name={name as keyof SignedOutParams}
          component={screen as ComponentType}
          options={{
            title: t(title),
            headerTitle: createHeaderLogo(),
            headerShadowVisible: false,
            ...options,
          }}
        />
      ))}
    </Stack.Navigator>
  );
}
