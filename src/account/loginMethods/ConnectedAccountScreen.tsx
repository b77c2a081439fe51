import { zodResolver } from '@hookform/resolvers/zod';
import { useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { FormText } from '@/money/forms/FormText';
import { currentPasswordSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useAppSelector } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { InsetGroupedListSectionTitle } from '@/ui/rows/InsetGroupedList';
import { TextLink } from '@/ui/TextLink';
import { useTheme } from '@/ui/theme/useTheme';
import { PasswordInput } from '../password/PasswordInput';
import { SettingsPage } from '../SettingsPage';
import { OAuthAccountCell } from './OAuthAccountCell';
import { providerName } from './providerName';
import { useOAuthAccounts } from './useOAuthAccounts';

/** Disconnects a Google or Apple account, after asking for the user's password. */
export function ConnectedAccountScreen({ navigation, route }: ScreenProps<'ConnectedAccount'>) {
  const { connectedAccount } = route.params;
  const account = connectedAccount.oauth_account;
  const { t } = useTranslation();
  const { background } = useTheme().colors.container.secondary;
  const email = useAppSelector((state) => state.user.email);
  // The form shows the server's refusal, so it needs no alert.
  const { disconnect } = useOAuthAccounts({ zelvantoErrorFunc: () => undefined });
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { password: '' },
      resolver: zodResolver(currentPasswordSchema),
    }),
    onError: useFormFailureToast(),
  });

  const submit = handleSubmit(async ({ password }) => {
    await disconnect(account.id, password);
    if (navigation.isFocused()) navigation.goBack();
  });

  const provider = providerName(account.provider);
  return (
    <SettingsPage>
      <View style={styles.account}>
        <InsetGroupedListSectionTitle>
          {t('signed_in.login_methods.header', { provider })}
        </InsetGroupedListSectionTitle>
        <OAuthAccountCell account={connectedAccount} />
      </View>
      <View role="form" style={[styles.box, { backgroundColor: background }]}>
        <FormText>{t('signed_in.login_methods.description', { provider })}</FormText>
        {account.profile_data.email !== email && (
          <FormText>{t('signed_in.login_methods.warning', { provider })}</FormText>
        )}
        <PasswordInput
          control={control}
          name="password"
          eye="state"
          autoComplete="current-password"
          textContentType="password"
          removeAllWhiteSpace
          onSubmitEditing={submit}
        />
        <TextLink
          testID={tId('forget-password')}
          onPress={() => navigation.navigate('ResetPassword')}
          style={styles.link}
        >
          {t('signed_out.login.forgot_password')}
        </TextLink>
      </View>
      <Button
        variant={ButtonVariant.Destructive}
        disabled={!formState.isValid}
        loading={formState.isSubmitting}
        onPress={() => submit()}
      >
        {t('signed_in.login_methods.disconnect_account')}
      </Button>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  account: { gap: 10 },
  box: { padding: 16, borderRadius: 10 },
  link: { alignSelf: 'flex-start' },
});
