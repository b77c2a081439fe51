import { type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { ModalLayer } from '@/platform/ModalLayer';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { safeAreaBottomOffset } from '@/ui/safeAreaOffsets';
import { QuicksandBold, QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

export type AccountVerifiedSheetHandle = { present: () => void; close: () => void };

/** Greets those who have just confirmed their address. */
export function AccountVerifiedSheet({ ref }: { ref: Ref<AccountVerifiedSheetHandle> }) {
  const { t } = useTranslation();
  const { container, label } = useTheme().colors;
  const insets = useSafeAreaInsets();
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  useImperativeHandle(ref, () => ({ present: () => setIsOpen(true), close }));

  if (!isOpen) return null;
  const color = label.primary.foreground;
  const title = t('signed_out.verify.verified.title');
  return (
    <ModalLayer label={title} onClose={close}>
      <View style={styles.place}>
        <View
          style={[
            styles.sheet,
            {
              backgroundColor: container.secondary.background,
              paddingBottom: safeAreaBottomOffset(insets),
            },
          ]}
        >
          <QuicksandBold role="heading" style={[styles.title, { color }]}>
            {title}
          </QuicksandBold>
          <Icon name="emailConfirmed" size={64} strokeWidth={1.25} color={color} />
          <QuicksandMedium style={[styles.body, { color }]}>
            {t('signed_out.verify.verified.body')}
          </QuicksandMedium>
          <Button variant={ButtonVariant.Secondary} onPress={close} style={styles.button}>
            {t('signed_out.verify.verified.cta')}
          </Button>
        </View>
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  sheet: { alignItems: 'center', padding: 16, borderTopStartRadius: 16, borderTopEndRadius: 16 },
  title: { marginBottom: 25, fontSize: 22 },
  body: { marginTop: 30, marginBottom: 40, fontSize: 16, textAlign: 'center' },
  button: { alignSelf: 'stretch' },
});
