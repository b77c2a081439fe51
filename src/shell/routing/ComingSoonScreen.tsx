import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from '@/ui/Button';
import { Logo } from '@/ui/Logo';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';

const STILL_TO_COME = 'We are still working on this part. It will be here soon!';

/** Stands where a screen is still to be built. */
export function ComingSoonScreen({ route }: { route: { name: string } }) {
  const navigation = useNavigation();
  const { t } = useTranslation();
  const isTab = navigation.getState()?.type === 'tab';
  return (
    <Page variant={PageVariant.Secondary}>
      <View style={styles.content}>
        <Logo size={64} />
        <Text weight="bold" size={22} centered>
          {wordsOf(route.name)}
        </Text>
        <Text lineHeight={22} color="secondary" centered>
          {STILL_TO_COME}
        </Text>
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
});
