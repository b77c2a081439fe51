import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { postConfirmationByTokenApi } from '@/api/endpoints/accounts';
import { ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useAlert } from '@/ui/dialogs/useAlert';

/** Confirms an email address with the token from the confirmation link, once per token. */
export function useMailedToken(
  token: string | undefined,
  onAnswer: (isConfirmed: boolean) => void,
) {
  const { t } = useTranslation();
  const { showError } = useAlert();
  const navigation = useNavigation();
  const lastToken = useRef('');

  const confirm = useEffectEvent(async (mailedToken: string) => {
    // The token is single-use. Remove it from the URL, or a reload or back would send it again.
    navigation.setParams({ confirmToken: undefined });
    if (mailedToken === lastToken.current) return;
    lastToken.current = mailedToken;
    try {
      onAnswer(await postConfirmationByTokenApi(mailedToken));
    } catch (error) {
      reportUnexpected(error);
      if (error instanceof ZelvantoError) {
        const isInvalid = error.errors.token !== undefined;
        showError(isInvalid ? t('errors.email_confirmation_token_invalid') : error.message);
      } else {
        // Lets the user retry by opening the same link again.
        lastToken.current = '';
        showError(t('toasts.api_error.zelvanto_unreachable'));
      }
    }
  });
  useEffect(() => {
    if (token) confirm(token);
  }, [token]);
}
