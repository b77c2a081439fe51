/*
 * Puts the terms before a signed-in user and turns the choice into an update of the user or a
 * sign-out. Accepting sends the consent and the choice about product news in one request, and a
 * failure of it ends in the same sign-out as the second button. Both buttons share one busy state,
 * so neither can be started while the other is at work.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ZelvantoError } from '@/api/errors';
import { useTranslation } from '@/localisation/useTranslation';
import { ErrorMessage } from '@/money/forms/ErrorMessage';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppSelector } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLogout } from '../useLogout';
import { useUser } from '../useUser';
import { PolicyLinks } from './PolicyLinks';
import { ProductNewsRow } from './ProductNewsRow';

/** Blocks the app until the user accepts the terms. `TermsFirst` opens and closes it. */
export function PrivacyPolicyScreen() {
  const { t } = useTranslation();
  const showError = useFailureToast();
  const { id, first_name } = useAppSelector((state) => state.user);
  const { updateUser, isLoading } = useUser();
  const { logout, loading: isSigningOut } = useLogout();
  // Ticked to begin with. The choice stays on this screen until the user accepts, and signing out
  // discards it.
  const [productUpdates, setProductUpdates] = useState(true);
  const [refusal, setRefusal] = useState('');
  // Covers both requests, because a failed `accept` goes straight on to the sign-out.
  const isBusy = isLoading || isSigningOut;

  async function accept() {
    // Removes the message of an earlier attempt before the next one starts.
    setRefusal('');
    try {
      await updateUser({ id, terms_accepted: true, subscribed_for_updates: productUpdates });
    } catch (error) {
      // A toast, because the sign-out takes this screen away.
      showError(error);
      // An error of any other type gets the toast alone.
      if (error instanceof ZelvantoError) setRefusal(error.message);
      // A user whose consent could not be stored is signed out rather than let in.
      await logout(true);
    }
  }

  return (
    <Page variant={PageVariant.Secondary} useScrollView contentContainerStyle={styles.page}>
      <View style={styles.text}>
        <Text weight="bold" size={22} lineHeight={26} centered role="heading" style={styles.title}>
          {`${t('signed_in.privacy_policy.title')} ${first_name}`}
        </Text>
        <Text lineHeight={22} centered>
          {t('signed_in.privacy_policy.description')}
        </Text>
        <PolicyLinks lineHeight={22} />
      </View>
      <ProductNewsRow isRound isChecked={productUpdates} onChange={setProductUpdates} />
      <Button variant={ButtonVariant.Primary} loading={isBusy} onPress={accept}>
        {t('web.privacy_policy.ok')}
      </Button>
      {refusal !== '' && <ErrorMessage>{refusal}</ErrorMessage>}
      {/* Not while accepting: its failure signs out too, by then perhaps the next person. */}
      <Button variant={ButtonVariant.Tertiary} disabled={isBusy} onPress={() => logout(true)}>
        {t('general.logout')}
      </Button>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, paddingHorizontal: 16 },
  text: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  title: { marginBottom: 16 },
});
