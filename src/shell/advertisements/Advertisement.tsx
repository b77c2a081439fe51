import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { useTranslation } from '@/localisation/useTranslation';
import { Pressable } from '@/platform/input/Pressable';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { analytics } from '@/platform/services/analytics';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { hideAdvertisementPositionThunk } from '@/state/slices/advertisement';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { ErrorBoundary } from '../errors/ErrorBoundary';
import { openOutsideUrl } from '../routing/openOutsideUrl';
import { useAppNavigation } from '../routing/useAppNavigation';
import { AdvertisementBlocks } from './AdvertisementBlocks';
import {
  type AdvertisementDefinition,
  type AdvertisementPosition,
  getAdvertisementDefinitionByPositionSelector,
} from './definitions';
import { getLanguageEntry } from './languageEntry';

/** Renders the advertisement for a position. The parent decides whether it should be shown. */
export function Advertisement({ position }: { position: AdvertisementPosition }) {
  const definition = useAppSelector((state) =>
    getAdvertisementDefinitionByPositionSelector(state, position),
  );
  if (!definition) return null;
  return (
    <ErrorBoundary key={definition.id} fallback={null}>
      <Parser definition={definition} />
    </ErrorBoundary>
  );
}

function Parser({ definition }: { definition: AdvertisementDefinition }) {
  const { id, position, metadata, children } = definition;
  const { label } = useTheme().colors;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const navigation = useAppNavigation();
  const locale = useAppLanguage();
  const entry = getLanguageEntry(metadata, locale);

  useEffect(
    () => afterInteractions(() => analytics.logEvent('advertisement_view', { id, locale })),
    [id, locale],
  );

  function close() {
    dispatch(hideAdvertisementPositionThunk(position));
    analytics.logEvent('advertisement_hide', { id, locale });
  }

  async function open() {
    await openOutsideUrl(entry.uri);
    analytics.logEvent('advertisement_click', { id, locale, level: 1 });
  }

  function showInformation() {
    navigation.navigate('Advertisement', { id });
    analytics.logEvent('advertisement_info', { id, locale });
  }

  return (
    <View style={styles.slot}>
      <View testID={`Advertisement-${id}`} style={styles.box}>
        <PressableOpacity role="link" onPress={open} pressedOpacity={0.8} style={styles.blocks}>
          <AdvertisementBlocks blocks={children} entry={entry} />
        </PressableOpacity>
        <Pressable
          role="button"
          aria-label={t('general.close')}
          hitSlop={HIT_SLOP}
          onPress={close}
          style={styles.close}
        >
          <Icon name="close" size={20} color={label.secondary.foreground} />
        </Pressable>
      </View>
      {entry.information?.uri && (
        <Pressable role="link" onPress={showInformation} style={styles.information}>
          <Text size={14} color="highlight" style={styles.link}>
            {t('general.more_info')}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { padding: 16, gap: 4 },
  // Leaves room for the close button.
  box: { minHeight: 40 },
  blocks: { overflow: 'hidden' },
  close: { position: 'absolute', top: 20, end: 20 },
  information: { alignSelf: 'flex-start', paddingHorizontal: 12 },
  link: { includeFontPadding: false },
});
