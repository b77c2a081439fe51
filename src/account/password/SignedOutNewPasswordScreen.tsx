import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { FormPage } from '@/money/forms/FormPage';
import { FormText } from '@/money/forms/FormText';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { Button, ButtonVariant } from '@/ui/Button';
import { PasswordInput } from './PasswordInput';
import { useNewPassword } from './useNewPassword';

export function SignedOutNewPasswordScreen({
  navigation,
  route,
}: InnerScreenProps<SignedOutParams, 'NewPassword'>) {
  const { t } = useTranslation();
  const { control, formState, save } = useNewPassword(route.params.validationToken, () => {
    // If the deep link launched the app, there is no screen to go back to.
    if (!navigation.canGoBack()) return navigation.replace('Login');
    navigation.popToTop();
    navigation.navigate('Login');
  });
  return (
    <FormPage>
      <FormText>{t('signed_out.register.new_password_description')}</FormText>
      <PasswordInput
        control={control}
        name="password"
        eye="action"
        startsVisible
        isNew
        trimText
        returnKeyType="done"
        onSubmitEditing={save}
      />
      <Button
        variant={ButtonVariant.Secondary}
        disabled={!formState.isValid}
        loading={formState.isSubmitting}
        onPress={save}
        style={styles.submit}
      >
        {t('general.save')}
      </Button>
    </FormPage>
  );
}

const styles = StyleSheet.create({ submit: { marginTop: 12 } });
