/*
 * Lays out two links with connecting words between them in a centred row that wraps. The page
 * addresses are translations too, filled in with `wpUrl`, so they can differ by language.
 */
import { StyleSheet, View } from 'react-native';
import { wpUrl } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { openWebPage } from '@/platform/links/inAppBrowser';
import { Text, type TextProps } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';

/** "Terms of Service and Privacy policy", each a link to its page. */
export function PolicyLinks({ color, ...look }: Pick<TextProps, 'size' | 'lineHeight' | 'color'>) {
  // `color` is kept out of `look`, so it reaches the connecting words but not the links.
  const { t } = useTranslation();
  const url = { url: wpUrl };
  return (
    <View style={styles.row}>
      <TextLink onPress={() => openWebPage(t('signed_in.info.terms_of_use_url', url))} {...look}>
        {t('signed_out.register.terms')}
      </TextLink>
      <Text color={color} {...look}>
        {` ${t('signed_out.register.between_terms_and_privacy').trim()} `}
      </Text>
      <TextLink onPress={() => openWebPage(t('signed_in.info.privacy_policy_url', url))} {...look}>
        {t('signed_out.register.privacy')}
      </TextLink>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
});
