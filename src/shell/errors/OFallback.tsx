/*
 * Tells the user about a crash and offers one button to recover. `ErrorBoundary` renders it by
 * default and passes a `resetError` that first awaits its optional `beforeRetry` and then clears
 * the caught error when the app starts again. Until then this screen stays mounted.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { hideSplash } from '@/platform/lifecycle/splash';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';

/** The screen that replaces the app after a crash. */
export function OFallback({ resetError }: { resetError: () => void }) {
  const { t } = useTranslation();
  // This screen has no header, so it must avoid the status bar itself.
  const { top } = useSafeAreaInsets();

  // Runs after the first render only. When the failed child was the one due to hide the splash,
  // nothing else would uncover this screen.
  useEffect(() => {
    hideSplash();
  }, []);

  return (
    <Page variant={PageVariant.Secondary}>
      <View role="alert" style={[styles.block, { marginTop: top }]}>
        <Text weight="bold" size={48} style={styles.title}>
          {t('errors.title')}
        </Text>
        <Text size={32} style={styles.subtitle}>
          {t('errors.boundary.title')}
        </Text>
        <Button variant={ButtonVariant.Primary} onPress={resetError}>
          {t('errors.boundary.button')}
        </Button>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  block: { paddingVertical: 32, paddingHorizontal: 16 },
  title: { marginBottom: 8 },
  subtitle: { marginBottom: 24 },
});
