import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from '@/ui/Button';
import { Logo } from '@/ui/Logo';
import { Page, PageVariant } from '@/ui/Page';
import { QuicksandBold, QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

const STILL_TO_COME = 'We are still working on this part. It will be here soon!';

/** Stands where a screen is still to be built. */
export function ComingSoonScreen({ route }: { route: { name: string } }) {
  const navigation = useNavigation();
  const { colors } = useTheme();
  const { t } = useTranslation();
  const isTab = navigation.getState()?.type === 'tab';
  return (
    <Page variant={PageVariant.Secondary}>
      <View style={styles.content}>
        <Logo size={64} />
        <QuicksandBold style={[styles.title, { color: colors.label.primary.foreground }]}>
          {wordsOf(route.name)}
        </QuicksandBold>
        <QuicksandMedium style={[styles.text, { color: colors.label.secondary.foreground }]}>
          {STILL_TO_COME}
        </QuicksandMedium>
        {!isTab && navigation.canGoBack() && (
          <Button variant={ButtonVariant.Secondary} onPress={() => navigation.goBack()}>
            {t('general.back')}
          </Button>
        )}
      </View>
    </Page>
  );
}

/** "CreateList" reads "Create list". */
const wordsOf = (name: string) =>
  name.charAt(0) + name.slice(1).replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);

const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  title: { fontSize: 22, textAlign: 'center' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
});
