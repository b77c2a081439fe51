import { type ComponentProps, useState } from 'react';
import type { OAuthProvider } from '@/api/records/users';
import { useTranslation } from '@/localisation/useTranslation';
import { canSignInWithApple, canSignInWithGoogle } from '@/platform/services/identityProviders';
import { Button, ButtonVariant } from '@/ui/Button';
import { ProviderLogo } from './ProviderLogo';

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
  const [isBusy, setIsBusy] = useState(false);
  return (
    <Button
      {...props}
      variant={ButtonVariant.Tertiary}
      leftIcon={<ProviderLogo provider="apple" />}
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
    <Button
      variant={ButtonVariant.Tertiary}
      leftIcon={<ProviderLogo provider="google" />}
      disabled={!canSignInWithGoogle}
      {...props}
    >
      {t(oauthButtonTranslationKey('google', oauthAccountButtonText))}
    </Button>
  );
}
