/*
 * Sends a newly registered user to the inbox of the address in the route, and passes on to
 * `CheckInbox` whatever `useConfirmation` returns for that address.
 */
import { useTranslation } from '@/localisation/useTranslation';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { CheckInbox } from '../mail/CheckInbox';
import { useConfirmation } from '../mail/useConfirmation';

export function RegisterCheckEmailScreen({
  route,
}: InnerScreenProps<SignedOutParams, 'RegisterCheckEmail'>) {
  const { t } = useTranslation();
  const { email } = route.params;
  const resending = useConfirmation(email);
  return (
    <CheckInbox email={email} description={t('signed_out.verify.general.body')} {...resending} />
  );
}
