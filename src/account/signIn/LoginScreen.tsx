import { zodResolver } from '@hookform/resolvers/zod';
import { useEffect, useRef } from 'react';
import { useForm, useWatch } from 'react-hook-form';
import { Keyboard, StyleSheet, View } from 'react-native';
import { ios, tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { EmailInput } from '@/money/forms/EmailInput';
import { FormPage } from '@/money/forms/FormPage';
import { onTouched } from '@/money/forms/onTouched';
import { loginSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { hasNumberPad } from '@/platform/input/numberPad';
import { analytics } from '@/platform/services/analytics';
import { HAS_SOCIAL_LOGIN } from '@/platform/services/identityProviders';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { useAppSettings } from '@/state/useAppSettings';
import { Button, ButtonVariant } from '@/ui/Button';
import type { GenericBottomSheetHandle } from '@/ui/dialogs/GenericBottomSheet';
import { useAlert } from '@/ui/dialogs/useAlert';
import { Text } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';
import { useTheme } from '@/ui/theme/useTheme';
import { UserSignInErrorKeys } from '../errorKeys';
import { AppleButton, GoogleButton, OauthAccountButtonText } from '../loginMethods/ProviderButtons';
import { useOAuth } from '../loginMethods/useOAuth';
import { useOAuthAccounts } from '../loginMethods/useOAuthAccounts';
import { useMailedToken } from '../mail/useMailedToken';
import { PasswordInput } from '../password/PasswordInput';
import { useUser } from '../useUser';
import { AccountVerifiedSheet } from './AccountVerifiedSheet';
import { OpenedLinkNote } from './OpenedLinkNote';

export function LoginScreen({ navigation, route }: InnerScreenProps<SignedOutParams, 'Login'>) {
  const { t } = useTranslation();
  const { showError } = useAlert();
  const { loginWithPassword } = useUser();
  const { lastLoginEmail } = useAppSettings().appSettings;
  const sheet = useRef<GenericBottomSheetHandle>(null);

  const form = useForm({
    defaultValues: { email: lastLoginEmail, password: '' },
    resolver: zodResolver(loginSchema),
    ...onTouched,
  });
  const { control, formState, handleSubmit } = useFormProxy({ form, onError: showRefusal });
  const isComplete = loginSchema.safeParse(useWatch({ control })).success;

  useEffect(() => {
    // Also removes the message about the address that it replaces.
    form.resetField('email', { defaultValue: lastLoginEmail });
  }, [form, lastLoginEmail]);

  useMailedToken(route.params?.confirmToken, (isConfirmed) => {
    if (isConfirmed) sheet.current?.present();
    else showError(t('errors.email_confirmation_token_invalid'));
  });

  const signIn = handleSubmit(async ({ email, password }) => {
    if (hasNumberPad()) Keyboard.dismiss();
    analytics.logLogin({ method: 'email' });
    await loginWithPassword(email.trim().toLowerCase(), password);
  });

  function showRefusal(token: string, message: string) {
    const showOn = (field: 'email' | 'password') =>
      form.setError(field, { type: 'server', message }, { shouldFocus: true });
    switch (token) {
      case UserSignInErrorKeys.AccountUnconfirmed:
        return navigation.navigate('LoginCheckEmail', { email: form.getValues('email') });
      case UserSignInErrorKeys.EmailNotFound:
      case UserSignInErrorKeys.AccountBlocked:
        return showOn('email');
      case UserSignInErrorKeys.InvalidPassword:
        return showOn('password');
      default:
        return showError(message);
    }
  }

  return (
    <>
      <FormPage heading={t('signed_out.login.login')}>
        <OpenedLinkNote size={14} style={styles.note} />
        <EmailInput
          control={control}
          name="email"
          testID={tId('email')}
          textContentType="username"
          returnKeyType="next"
        />
        <PasswordInput
          control={control}
          name="password"
          eye="action"
          testID={tId('password')}
          autoComplete="current-password"
          textContentType="password"
          removeAllWhiteSpace
          returnKeyType="done"
          onSubmitEditing={signIn}
        />
        <TextLink
          testID={tId('forgot-password')}
          onPress={() => navigation.navigate('ForgotPassword')}
        >
          {t('signed_out.login.forgot_password')}
        </TextLink>
        <Button
          variant={ButtonVariant.Primary}
          testID={tId('login:form-submit')}
          disabled={!isComplete}
          loading={formState.isSubmitting}
          onPress={signIn}
          style={styles.submit}
        >
          {t('signed_out.login.login')}
        </Button>
        {HAS_SOCIAL_LOGIN && <ProviderLogin />}
        <View style={styles.footer}>
          <Text size={14} color="secondary" centered>
            {t('web.login.no_account_label')}
          </Text>
          <TextLink size={14} centered onPress={() => navigation.navigate('Register')}>
            {t('web.login.create_account')}
          </TextLink>
        </View>
      </FormPage>
      <AccountVerifiedSheet ref={sheet} />
    </>
  );
}

function ProviderLogin() {
  const { t } = useTranslation();
  const { border } = useTheme().colors;
  const { login } = useOAuthAccounts();
  const { performAppleAuth, performGoogleAuth } = useOAuth(login);

  const line = <View style={[styles.line, { backgroundColor: border.primary }]} />;
  const appleButton = (
    <AppleButton
      oauthAccountButtonText={OauthAccountButtonText.SignIn}
      onPress={performAppleAuth}
    />
  );
  return (
    <View style={styles.providers}>
      <View style={styles.separator}>
        {line}
        <Text size={14} color="secondary">
          {t('signed_out.register.or_separator')}
        </Text>
        {line}
      </View>
      {ios && appleButton}
      <GoogleButton
        oauthAccountButtonText={OauthAccountButtonText.SignIn}
        onPress={performGoogleAuth}
      />
      {!ios && appleButton}
    </View>
  );
}

const styles = StyleSheet.create({
  // Uses the heading's margin, so that a small phone's keyboard doesn't cover the form's button.
  note: { marginTop: -16, marginBottom: 16 },
  submit: { marginTop: 24 },
  providers: { gap: 16, marginTop: 24 },
  separator: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 8 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  footer: { alignItems: 'center', gap: 8, marginVertical: 32 },
});
