/*
 * A full-page error message with a single button, shown in place of other content. It takes its
 * texts from the translations and its text colour from the theme, hides the splash screen after
 * mounting, and passes each press to `onRetry`, so how to recover is left to the caller.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { hideSplash } from '@/platform/lifecycle/splash';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { QuicksandBold, QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

export function CrashScreen({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const color = useTheme().colors.label.primary.foreground;
  // This screen has no header, so it must avoid the status bar itself.
  const { top } = useSafeAreaInsets();

  // A crash during launch can come before anything else has hidden the splash, which would then
  // keep covering this page. The empty dependency list runs this once per mount.
  useEffect(() => {
    hideSplash();
  }, []);

  return (
    <Page variant={PageVariant.Secondary}>
      <View role="alert" style={[styles.block, { marginTop: top }]}>
        <QuicksandBold style={[styles.title, { color }]}>{t('errors.title')}</QuicksandBold>
        <QuicksandMedium style={[styles.subtitle, { color }]}>
          {t('errors.boundary.title')}
        </QuicksandMedium>
        <Button variant={ButtonVariant.Primary} onPress={onRetry}>
          {t('errors.boundary.button')}
        </Button>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  block: { paddingVertical: 32, paddingHorizontal: 16 },
  title: { fontSize: 48, marginBottom: 8 },
  subtitle: { fontSize: 32, marginBottom: 24 },
});
