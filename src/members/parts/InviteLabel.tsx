import { View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, type ButtonSize, ButtonVariant } from '@/ui/Button';

/** Marks a member without an account. It only looks like a button: HTML forbids one in a row. */
export function InviteLabel({ size }: { size: ButtonSize }) {
  const { t } = useTranslation();
  return (
    <View aria-hidden pointerEvents="none">
      <Button role="presentation" variant={ButtonVariant.Primary} size={size} tabIndex={-1}>
        {t('signed_in.list.invite.invite')}
      </Button>
    </View>
  );
}
