import { useTranslation } from '@/localisation/useTranslation';
import { ButtonFace, ButtonSize, ButtonVariant } from '@/ui/Button';

/** "Pay" or "Request" at the end of a row. It looks like a button, but the row takes the press. */
export function PayOrRequest({ isOwed }: { isOwed: boolean }) {
  const { t } = useTranslation();
  return (
    <ButtonFace
      variant={isOwed ? ButtonVariant.Secondary : ButtonVariant.Primary}
      size={ButtonSize.Micro}
    >
      {t(isOwed ? 'signed_in.balance.request' : 'signed_in.balance.pay')}
    </ButtonFace>
  );
}
