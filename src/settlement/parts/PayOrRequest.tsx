import { useTranslation } from '@/localisation/useTranslation';
import { ButtonFace, ButtonSize, ButtonVariant } from '@/ui/Button';
import { Text } from '@/ui/Text';

type PayOrRequestProps = { isOwed: boolean; isProcessing?: boolean };

/** "Pay" or "Request" at the end of a row. It looks like a button, but the row takes the press. */
export function PayOrRequest({ isOwed, isProcessing }: PayOrRequestProps) {
  const { t } = useTranslation();
  if (isProcessing) {
    return (
      <Text weight="bold" size={12} color="secondary">
        {t('general.state.processing')}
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
