import { type ComponentProps, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { OAuthProvider } from '@/api/records/users';
import { useTranslation } from '@/localisation/useTranslation';
import { canSignInWithApple } from '@/platform/services/identityProviders';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

export const OauthAccountButtonText = {
  SignUp: 'sign_up',
  SignIn: 'sign_in',
  Connect: 'connect',
  Continue: 'continue',
} as const;
export type OauthAccountButtonText =
  (typeof OauthAccountButtonText)[keyof typeof OauthAccountButtonText];

const oauthButtonTranslationKey = (provider: OAuthProvider, kind: OauthAccountButtonText) =>
  `signed_in.oauth_accounts.${provider}.${kind}` as const;

type ProviderButtonProps = Partial<Omit<ComponentProps<typeof Button>, 'onPress'>> & {
  oauthAccountButtonText: OauthAccountButtonText;
  onPress: () => Promise<unknown>;
};

/** Shows a spinner until the promise of `onPress` has settled. */
export function AppleButton({ oauthAccountButtonText, onPress, ...props }: ProviderButtonProps) {
  const { t } = useTranslation();
  const { apple } = useTheme().colors.icon;
  const [isBusy, setIsBusy] = useState(false);
  return (
    <Button
      {...props}
      variant={ButtonVariant.Tertiary}
      leftIcon={<Icon name="apple" size={22} color={apple.foreground} />}
      disabled={!canSignInWithApple}
      loading={isBusy}
      onPress={() => {
        setIsBusy(true);
        onPress().finally(() => setIsBusy(false));
      }}
    >
      {t(oauthButtonTranslationKey('apple', oauthAccountButtonText))}
    </Button>
  );
}

export function GoogleButton({ oauthAccountButtonText, ...props }: ProviderButtonProps) {
  const { t } = useTranslation();
  return (
    <Button variant={ButtonVariant.Tertiary} leftIcon={<GoogleSign />} {...props}>
      {t(oauthButtonTranslationKey('google', oauthAccountButtonText))}
    </Button>
  );
}

/** A plain letter, because we may not ship Google's logo. */
function GoogleSign() {
  return (
    <Text
      weight="bold"
      size={22}
      lineHeight={26}
      color="highlight"
      centered
      aria-hidden
      maxFontSizeMultiplier={1}
      style={styles.letter}
    >
      G
    </Text>
  );
}

const styles = StyleSheet.create({
  letter: { width: 22 },
});
