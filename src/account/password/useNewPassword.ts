import { zodResolver } from '@hookform/resolvers/zod';
import { useForm } from 'react-hook-form';
import { resetPasswordApi } from '@/api/endpoints/accounts';
import { useTranslation } from '@/localisation/useTranslation';
import { onTouched } from '@/money/forms/onTouched';
import { newPasswordSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { analytics } from '@/platform/services/analytics';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';

/** The form for setting a new password, authorised by the token from the reset email. */
export function useNewPassword(validationToken: string, onChanged: () => void) {
  const { t } = useTranslation();
  const { showSuccess, showFailure } = useNotificationToast();
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { password: '' },
      resolver: zodResolver(newPasswordSchema),
      ...onTouched,
    }),
    onError: useFormFailureToast(),
  });

  const save = handleSubmit(async ({ password }) => {
    if (!(await resetPasswordApi(password, validationToken))) {
      showFailure(t('toasts.error'));
      return;
    }
    analytics.logEvent('account_password_request');
    onChanged();
    showSuccess(t('toasts.account.change_password'));
  });

  return { control, formState, save };
}
