import { useFocusEffect } from '@react-navigation/native';
import { sortBy } from 'es-toolkit/array';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ios } from '@/api/configuration';
import type { OAuthAccount, OAuthProvider } from '@/api/records/users';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { canSignInWithApple, canSignInWithGoogle } from '@/platform/services/identityProviders';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useStableCallback } from '@/state/useStableCallback';
import { InsetGroupedListSectionTitle } from '@/ui/rows/InsetGroupedList';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useUser } from '../useUser';
import { OAuthAccountCell } from './OAuthAccountCell';
import { AppleButton, GoogleButton, OauthAccountButtonText } from './ProviderButtons';
import { useOAuth } from './useOAuth';
import { useOAuthAccounts } from './useOAuthAccounts';

/** The user's Google and Apple accounts, and buttons to connect the missing ones. */
export function ConnectedAccounts() {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { oauthAccounts, isLoading } = useUser();
  const { connect } = useOAuthAccounts();
  const [accounts, setAccounts] = useState<OAuthAccount[] | 'loading' | 'error'>('loading');

  const fetchAccounts = useStableCallback(() => {
    oauthAccounts().then(
      ({ data }) => setAccounts(sortBy(data, [({ oauth_account }) => oauth_account.provider])),
      (error) => {
        reportUnexpected(error);
        setAccounts('error');
      },
    );
  });
  useFocusEffect(fetchAccounts);
  const { performAppleAuth, performGoogleAuth } = useOAuth((assertion) =>
    connect(assertion).finally(fetchAccounts),
  );

  if (accounts === 'loading' || (accounts === 'error' && isLoading)) return <Spinner />;
  if (accounts === 'error') {
    return (
      <Text size={12} color="error" role="alert">
        {t('signed_in.login_methods.error_fetching_accounts')}
      </Text>
    );
  }

  const lacks = (provider: OAuthProvider) =>
    !accounts.some(({ oauth_account }) => oauth_account.provider === provider);

  const googleButton = lacks('google') && canSignInWithGoogle && (
    <GoogleButton
      oauthAccountButtonText={OauthAccountButtonText.Connect}
      onPress={performGoogleAuth}
    />
  );
  const appleButton = lacks('apple') && canSignInWithApple && (
    <AppleButton
      oauthAccountButtonText={OauthAccountButtonText.Connect}
      onPress={performAppleAuth}
    />
  );
  return (
    <>
      {accounts.length > 0 && (
        <View style={styles.section}>
          <InsetGroupedListSectionTitle>
            {t('signed_in.login_methods.connected_accounts')}
          </InsetGroupedListSectionTitle>
          {accounts.map((connectedAccount) => (
            <OAuthAccountCell
              key={connectedAccount.oauth_account.id}
              account={connectedAccount}
              onPress={() => navigation.navigate('ConnectedAccount', { connectedAccount })}
            />
          ))}
        </View>
      )}
      {(googleButton || appleButton) && (
        <View style={styles.section}>
          <InsetGroupedListSectionTitle>
            {t('signed_in.login_methods.connect_extra_accounts')}
          </InsetGroupedListSectionTitle>
          {ios && appleButton}
          {googleButton}
          {!ios && appleButton}
        </View>
      )}
      {/* Last, so that a refetch doesn't move the rows. */}
      {isLoading && <Spinner />}
    </>
  );
}

const styles = StyleSheet.create({ section: { gap: 12, marginTop: 8 } });
