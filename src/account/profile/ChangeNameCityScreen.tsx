import { mapValues, pickBy } from 'es-toolkit/object';
import type { ComponentProps } from 'react';
import { useForm } from 'react-hook-form';
import { MarkedText } from '@/localisation/MarkedText';
import { useTranslation } from '@/localisation/useTranslation';
import { FormInput } from '@/money/forms/FormInput';
import { FormPage } from '@/money/forms/FormPage';
import { FormText } from '@/money/forms/FormText';
import { useChangedFields } from '@/money/forms/useChangedFields';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { analytics } from '@/platform/services/analytics';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useAppSelector } from '@/state/hooks';
import { InlineLink } from '@/ui/InlineLink';
import { useUser } from '../useUser';

const NAME_FIELD = { autoCapitalize: 'words', autoCorrect: false } as const;

export function ChangeNameCityScreen({ navigation }: ScreenProps<'ChangeNameCity'>) {
  const { t } = useTranslation();
  const { id, first_name, last_name, city } = useAppSelector((state) => state.user);
  const { updateUser } = useUser();
  const { control, formState, getValues, handleSubmit } = useFormProxy({
    form: useForm({ defaultValues: { first_name, last_name, city } }),
    onError: useFormFailureToast(),
  });
  const findChanged = useChangedFields(getValues);

  const save = handleSubmit(async (typed) => {
    // Another tab or device may have changed the other fields since the form opened.
    const changed = findChanged();
    const changes = pickBy(typed, (_, field) => changed.has(field));
    await updateUser({ id, ...mapValues(changes, (text) => text?.trim()) });
    analytics.logEvent('profile_change', {
      first_name_changed: 'first_name' in changes,
      last_name_changed: 'last_name' in changes,
      city_changed: 'city' in changes,
    });
    analytics.setUserProperty('city', typed.city);
    if (navigation.isFocused()) navigation.goBack();
  });
  // Only the server validates this form.
  useSaveButton({ isValid: true, isSubmitting: formState.isSubmitting }, save);

  return (
    <FormPage>
      <FormInput
        {...NAME_FIELD}
        control={control}
        name="first_name"
        placeholder={t('input_placeholders.first_name')}
        autoComplete="given-name"
        textContentType="givenName"
        returnKeyType="next"
      />
      <FormInput
        {...NAME_FIELD}
        control={control}
        name="last_name"
        placeholder={t('input_placeholders.last_name')}
        autoComplete="family-name"
        textContentType="familyName"
        returnKeyType="next"
      />
      <FormInput
        {...NAME_FIELD}
        control={control}
        name="city"
        placeholder={t('input_placeholders.city')}
        textContentType="addressCity"
        returnKeyType="done"
        onSubmitEditing={save}
      />
      <FormText>
        <MarkedText textKey="signed_in.account.close_account_note" tags={{ 0: CloseAccountLink }} />
      </FormText>
    </FormPage>
  );
}

const CloseAccountLink = (props: ComponentProps<typeof InlineLink>) => (
  <InlineLink color="highlight" {...props} />
);
