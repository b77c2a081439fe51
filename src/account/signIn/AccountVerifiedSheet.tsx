import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from '@/ui/Button';
import { ActionBottomSheet } from '@/ui/dialogs/ActionBottomSheet';
import type { GenericBottomSheetHandle } from '@/ui/dialogs/GenericBottomSheet';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** Shown after the user has confirmed the email address of a new account, or a changed one. */
export function AccountVerifiedSheet({ ref }: { ref: RefObject<GenericBottomSheetHandle | null> }) {
  const { t } = useTranslation();
  const { foreground: color } = useTheme().colors.label.primary;
  const title = t('signed_out.verify.verified.title');
  return (
    <ActionBottomSheet ref={ref} label={title} hasGesturesEnabled>
      <View style={styles.column}>
        <Text weight="bold" size={22} role="heading" style={styles.title}>
          {title}
        </Text>
        <Icon name="emailConfirmed" size={64} strokeWidth={1.25} color={color} />
        <Button
          variant={ButtonVariant.Secondary}
          onPress={() => ref.current?.close()}
          style={styles.button}
        >
          {t('signed_out.verify.verified.cta')}
        </Button>
      </View>
    </ActionBottomSheet>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', alignSelf: 'stretch', paddingHorizontal: 16 },
  title: { marginBottom: 25 },
  button: { alignSelf: 'stretch', marginTop: 40 },
});
