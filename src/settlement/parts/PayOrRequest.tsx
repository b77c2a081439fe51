import { useTranslation } from '@/localisation/useTranslation';
import { isOpenStatus, type PayableStatus, STATUS_TEXTS } from '@/payables/model';
import { ButtonFace, ButtonSize, ButtonVariant } from '@/ui/Button';
import { Text } from '@/ui/Text';

type PayOrRequestProps = { isOwed: boolean; status?: PayableStatus };

/**
 * "Pay" or "Request" at the end of a row, or why nobody can. It looks like a button, but the row takes the
 * press.
 */
export function PayOrRequest({ isOwed, status = 'unpaid' }: PayOrRequestProps) {
  const { t } = useTranslation();
  if (!isOpenStatus(status)) {
    return (
      <Text weight="bold" size={12} color="secondary">
        {t(STATUS_TEXTS[status])}
      </Text>
    );
  }
  return (
    <ButtonFace
      variant={isOwed ? ButtonVariant.Secondary : ButtonVariant.Primary}
      size={ButtonSize.Micro}
    >
      {t(isOwed ? 'signed_in.balance.request' : 'signed_in.balance.pay')}
    </ButtonFace>
  );
}
