import { useState } from 'react';
import { useAppSelector } from '@/state/hooks';
import { createHeaderLogo } from '../headers/headerTitles';
import { NavigationId } from '../routing/routes';
import type { SignedOutParams } from '../routing/screenParams';
import { createStack } from '../routing/screenTable';
import { firstSignedOutRoute, HomeScreen, LoginScreen } from './firstScreens';
import { lazyScreen } from './lazyScreen';

const withShadow = { headerShadowVisible: true };

const Stack = createStack<SignedOutParams>(
  NavigationId.SignedOut,
  {
    Home: { title: 'web.titles.home_title', screen: HomeScreen },
    Invitation: { title: 'web.titles.invitation' },
    Login: { title: 'web.titles.login', screen: LoginScreen },
    LoginCheckEmail: {
      title: 'web.titles.check_mail',
      screen: lazyScreen(
        () => import('@/account/signIn/LoginCheckEmailScreen'),
        'LoginCheckEmailScreen',
      ),
    },
    ForgotPassword: {
      title: 'web.titles.forgot_password',
      options: withShadow,
      screen: lazyScreen(
        () => import('@/account/password/ForgotPasswordScreen'),
        'ForgotPasswordScreen',
      ),
    },
    ForgotPasswordCheckEmail: {
      title: 'web.titles.check_mail',
      options: withShadow,
      screen: lazyScreen(
        () => import('@/account/password/ForgotPasswordCheckEmailScreen'),
        'ForgotPasswordCheckEmailScreen',
      ),
    },
    NewPassword: {
      title: 'signed_out.register.new_password',
      options: withShadow,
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
  },
  // The header shows the logo, so the titles appear only as the browser's page title.
  { headerTitle: createHeaderLogo(), headerShadowVisible: false },
);

/** The screens before sign-in. */
export function SignedOutNavigation() {
  const [initialRouteName] = useState(useAppSelector(firstSignedOutRoute));
  return <Stack initialRouteName={initialRouteName} />;
}
