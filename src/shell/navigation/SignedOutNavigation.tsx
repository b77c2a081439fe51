import { useState } from 'react';
import { HomeScreen } from '@/account/signIn/HomeScreen';
import { useAppSelector } from '@/state/hooks';
import { createHeaderLogo } from '../headers/headerTitles';
import { NavigationId } from '../routing/routes';
import type { SignedOutParams } from '../routing/screenParams';
import { NestedStack, type StackTable } from '../routing/screenTable';
import { firstSignedOutRoute } from './firstScreens';
import { laterScreen } from './laterScreen';

const withShadow = { headerShadowVisible: true };

const screens: StackTable<SignedOutParams> = {
  Home: { title: 'web.titles.home_title', screen: HomeScreen },
  Invitation: { title: 'web.titles.invitation', screen: laterScreen('InvitationScreen') },
  Login: { title: 'web.titles.login', screen: laterScreen('LoginScreen') },
  LoginCheckEmail: { title: 'web.titles.check_mail', screen: laterScreen('LoginCheckEmailScreen') },
  ForgotPassword: {
    title: 'web.titles.forgot_password',
    options: withShadow,
    screen: laterScreen('ForgotPasswordScreen'),
  },
  ForgotPasswordCheckEmail: {
    title: 'web.titles.check_mail',
    options: withShadow,
    screen: laterScreen('ForgotPasswordCheckEmailScreen'),
  },
  NewPassword: {
    title: 'signed_out.register.new_password',
    options: withShadow,
    screen: laterScreen('SignedOutNewPasswordScreen'),
  },
  Register: { title: 'web.titles.register', screen: laterScreen('RegisterScreen') },
  RegisterWithEmail: {
    title: 'web.titles.register',
    screen: laterScreen('RegisterWithEmailScreen'),
  },
  RegisterCheckEmail: {
    title: 'web.titles.check_mail',
    screen: laterScreen('RegisterCheckEmailScreen'),
  },
};

// The header shows the logo, so the titles appear only as the browser's page title.
const screenOptions = { headerTitle: createHeaderLogo(), headerShadowVisible: false };

/** The screens before sign-in. */
export function SignedOutNavigation() {
  const [initialRouteName] = useState(useAppSelector(firstSignedOutRoute));
  return (
    <NestedStack
      id={NavigationId.SignedOut}
      screens={screens}
      screenOptions={screenOptions}
      initialRouteName={initialRouteName}
    />
  );
}
