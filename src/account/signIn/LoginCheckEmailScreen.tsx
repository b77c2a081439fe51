import { useTranslation } from '@/localisation/useTranslation';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { CheckInbox } from '../mail/CheckInbox';
import { useConfirmation } from '../mail/useConfirmation';

/** Shown when a user tries to sign in before confirming their email address. */
export function LoginCheckEmailScreen({
  route,
}: InnerScreenProps<SignedOutParams, 'LoginCheckEmail'>) {
  const { t } = useTranslation();
  const { email } = route.params;
  const resending = useConfirmation(email);
  return (
    <CheckInbox
      isReminder
      email={email}
      title={t('signed_out.verify.unconfirmed.title')}
      description={t('signed_out.verify.unconfirmed.body')}
      {...resending}
    />
  );
}
