/*
 * Lays out a fixed page of centred paragraphs from the translations, followed by a picture that
 * screen readers skip.
 */
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';

/**
 * These are the last part of the text keys and also the order on the page: 'first' reads
 * `signed_in.settlements.info.first`. A name added here needs its text in the translations.
 */
const PARAGRAPHS = ['first', 'second', 'third'] as const;

/** Explains why a settlement can ask the user to pay somebody who paid nothing for them. */
export function SettlementInfoScreen() {
  const { t } = useTranslation();
  return (
    <Page variant={PageVariant.Secondary} useScrollView contentContainerStyle={styles.page}>
      {PARAGRAPHS.map((name) => (
        <Text key={name} lineHeight={22} centered>
          {t(`signed_in.settlements.info.${name}`)}
        </Text>
      ))}
      <Image
        aria-hidden
        source={require('@/assets/img/settle.svg')}
        contentFit="contain"
        style={styles.picture}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', gap: 20, paddingTop: 24, paddingHorizontal: 20 },
  picture: { width: 282, height: 239 },
});
