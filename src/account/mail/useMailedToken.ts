import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { postConfirmationByTokenApi } from '@/api/endpoints/accounts';
import { ZelvantoError } from '@/api/errors';
import { useTranslation } from '@/localisation/useTranslation';
import { useAlert } from '@/ui/dialogs/useAlert';

/** Confirms the address whose mailed link has opened the screen, once for each token. */
export function useMailedToken(
  token: string | undefined,
  onAnswer: (isConfirmed: boolean) => void,
) {
  const { t } = useTranslation();
  const { showError } = useAlert();
  const navigation = useNavigation();
  const lastToken = useRef('');

  const confirm = useEffectEvent(async (mailedToken: string) => {
    // A token works once. Browsers would bring it back when they reload the page or go back to it.
    navigation.setParams({ confirmToken: undefined });
    if (mailedToken === lastToken.current) return;
    lastToken.current = mailedToken;
    try {
      onAnswer(await postConfirmationByTokenApi(mailedToken));
    } catch (error) {
      if (error instanceof ZelvantoError) {
        const isInvalid = error.errors.token !== undefined;
        showError(isInvalid ? t('errors.email_confirmation_token_invalid') : error.message);
      } else {
        // The link in the mail can be followed again.
        lastToken.current = '';
        showError(t('toasts.api_error.zelvanto_unreachable'));
      }
    }
  });
  useEffect(() => {
    if (token) confirm(token);
  }, [token]);
}
