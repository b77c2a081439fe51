import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { InfoBoxType } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { infoBoxKey } from './infoBoxKey';

/** A card with a question, which opens the explanation of this type. */
export function InfoBox({ type }: { type: InfoBoxType }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { background, icon, primary, secondary } = useTheme().colors.box.info;
  return (
    <PressableOpacity
      onPress={() => navigation.navigate('InfoBox', { type })}
      pressedOpacity={0.8}
      style={[styles.box, { backgroundColor: background }]}
    >
      <View style={styles.texts}>
        <Text weight="bold" size={14} color={primary}>
          {t(`signed_in.infobox.${infoBoxKey(type)}.title`)}
        </Text>
        <Text size={14} color={secondary}>
          {t('signed_in.infobox.learn_more')}
        </Text>
      </View>
      <Icon name="info" size={24} color={icon.foreground} />
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
  },
  texts: { flex: 1, gap: 2 },
});
