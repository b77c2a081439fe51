/*
 * Shows the first page of registration. With social login it offers Apple, Google and email,
 * otherwise the email form takes its place under the same route. One checkbox for product news
 * serves all three ways: the provider buttons use its value when they register, and the email
 * button hands it to the next screen as a route parameter.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { FormPage } from '@/money/forms/FormPage';
import { HAS_SOCIAL_LOGIN } from '@/platform/services/identityProviders';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { useTheme } from '@/ui/theme/useTheme';
import { AppleButton, GoogleButton, OauthAccountButtonText } from '../loginMethods/ProviderButtons';
import { useOAuth } from '../loginMethods/useOAuth';
import { useOAuthAccounts } from '../loginMethods/useOAuthAccounts';
import { ProductNewsRow } from './ProductNewsRow';
import { RegisterWithEmailScreen } from './RegisterWithEmailScreen';
import { RegistrationPolicy } from './RegistrationPolicy';

type RegisterProps = InnerScreenProps<SignedOutParams, 'Register'>;

/**
 * The email form accepts the props of either route, so it can stand in here unchanged. If the
 * route brings no choice about product news, the form starts with it ticked.
 */
export const RegisterScreen = (props: RegisterProps) =>
  HAS_SOCIAL_LOGIN ? <ChooseRegistration {...props} /> : <RegisterWithEmailScreen {...props} />;

/** Offers registration with Apple, Google or email. */
function ChooseRegistration({ navigation }: RegisterProps) {
  const { t } = useTranslation();
  // The icon is created here, outside the button, so it has to be given the colour of a tertiary
  // button itself.
  const { foreground } = useTheme().colors.button.tertiary.normal;
  const { register } = useOAuthAccounts();
  const [productUpdates, setProductUpdates] = useState(true);
  // Registers with the assertion that the provider login yields. `register` takes the choice about
  // product news as text, not as a boolean.
  const { performAppleAuth, performGoogleAuth } = useOAuth((assertion) =>
    register(assertion, productUpdates ? 'true' : 'false'),
  );

  return (
    <FormPage heading={t('signed_out.register.create_an_account')}>
      <View style={styles.buttons}>
        <AppleButton
          oauthAccountButtonText={OauthAccountButtonText.SignUp}
          onPress={performAppleAuth}
        />
        <GoogleButton
          oauthAccountButtonText={OauthAccountButtonText.SignUp}
          onPress={performGoogleAuth}
        />
        <Button
          variant={ButtonVariant.Tertiary}
          leftIcon={<Icon name="email" size={24} color={foreground} />}
          onPress={() => navigation.navigate('RegisterWithEmail', { productUpdates })}
        >
          {t('signed_out.register.create_account_with_email')}
        </Button>
      </View>
      <ProductNewsRow isChecked={productUpdates} onChange={setProductUpdates} />
      <RegistrationPolicy />
    </FormPage>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 16, marginBottom: 28 } });
