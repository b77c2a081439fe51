import { zodResolver } from '@hookform/resolvers/zod';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { StyleSheet } from 'react-native';
import { MAX_MEMBER_NAME_LENGTH } from '@/api/limits';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { EmailInput } from '@/money/forms/EmailInput';
import { FormInput } from '@/money/forms/FormInput';
import { FormPage } from '@/money/forms/FormPage';
import { onTouched } from '@/money/forms/onTouched';
import { addListMemberSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { createMemberAdder } from '../memberAdder';

/** Adds one member, invited by email if there is an address. */
export function AddListMemberScreen({ navigation, route }: ScreenProps<'AddListMember'>) {
  const { listId, ...prefilled } = route.params;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const showSuccess = useSuccessToast();
  const [addThunk] = useState(() => createMemberAdder(listId));
  const { control, formState, handleSubmit, setFocus } = useFormProxy({
    form: useForm({
      defaultValues: {
        nickname: truncateNickname(prefilled.nickname ?? ''),
        email: prefilled.email ?? '',
      },
      resolver: zodResolver(addListMemberSchema),
      ...onTouched,
    }),
    onError: useFormFailureToast(),
  });

  const add = handleSubmit(async ({ nickname, email }) => {
    const { failure } = await dispatch(addThunk([{ nickname, email: email ?? undefined }]));
    if (failure) throw failure;
    showSuccess(
      email ? t('toasts.lists.sent_invitation', { mail: email }) : t('toasts.lists.add_member'),
    );
    if (navigation.isFocused()) navigation.popTo('AddListMembers', { listId, addedName: nickname });
  });

  return (
    <FormPage>
      <FormInput
        control={control}
        name="nickname"
        placeholder={t('input_placeholders.name')}
        maxLength={MAX_MEMBER_NAME_LENGTH}
        autoFocus
        autoCorrect={false}
        returnKeyType="done"
        submitBehavior="submit"
        onSubmitEditing={() => setFocus('email')}
      />
      <EmailInput
        control={control}
        name="email"
        placeholder={t('input_placeholders.email_optional')}
        returnKeyType="done"
        onSubmitEditing={add}
      />
      <Text size={14} color="secondary" style={styles.note}>
        {t('signed_in.list.side_note')}
      </Text>
      <Button
        variant={ButtonVariant.Secondary}
        disabled={!formState.isValid}
        loading={formState.isSubmitting}
        onPress={add}
      >
        {t('general.done')}
      </Button>
    </FormPage>
  );
}

const styles = StyleSheet.create({ note: { flexGrow: 1, marginBottom: 16 } });
