import { attempt } from 'es-toolkit/util';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { analytics } from '@/platform/services/analytics';
import { useAppSelector } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { useTheme } from '@/ui/theme/useTheme';
import { WebPage } from '@/ui/WebPage';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { openOutsideUrl } from '../routing/openOutsideUrl';
import type { ScreenProps } from '../routing/screenParams';
import { getAdvertisementDefinitionByIdSelector } from './definitions';
import { getLanguageEntry, parseChildren } from './languageEntry';

/** An advertisement's information page in a web view, with an optional call-to-action button. */
export function AdvertisementScreen({ navigation, route }: ScreenProps<'Advertisement'>) {
  const { id } = route.params;
  const definition = useAppSelector((state) => getAdvertisementDefinitionByIdSelector(state, id));
  const locale = useAppLanguage();
  const insets = useSafeAreaInsets();
  const { background } = useTheme().colors.container.secondary;

  const entry = getLanguageEntry(definition?.metadata ?? {}, locale);
  const { title, uri = '', cta } = entry.information ?? {};
  useLayoutEffect(() => {
    if (title) navigation.setOptions({ title });
  }, [navigation, title]);

  async function follow() {
    await openOutsideUrl(cta?.uri || entry.uri);
    analytics.logEvent('advertisement_click', { id, locale, level: 2 });
  }

  const address = getPageAddress(uri, String(id));
  if (!address) return null;
  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <WebPage uri={address} title={title} />
      {cta && (
        <View
          style={[
            styles.bar,
            { backgroundColor: background, paddingBottom: safeAreaBottomOffset(insets) },
          ]}
        >
          <Button variant={ButtonVariant.Primary} onPress={follow}>
            {parseChildren(entry, cta.label)}
          </Button>
        </View>
      )}
    </Page>
  );
}

/** Adds UTM tracking parameters. Returns undefined unless the URL is a valid http(s) URL. */
export function getPageAddress(uri: string, id: string) {
  const [, address] = attempt(() => new URL(uri));
  if (!address || !/^https?:/.test(address.protocol)) return undefined;
  address.searchParams.set('app', 'true');
  address.searchParams.set('utm_id', id);
  address.searchParams.set('utm_source', 'app');
  address.searchParams.set('utm_medium', 'advertisement');
  return address.href;
}

const styles = StyleSheet.create({
  bar: { gap: 8, paddingTop: 8, paddingHorizontal: 16 },
});
