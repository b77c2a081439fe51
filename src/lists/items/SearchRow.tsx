import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { AppParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** Looks like a search field with a filter button, and opens the search screen. */
export function SearchRow(params: AppParams['ListSearch']) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { list, label } = useTheme().colors;
  const { foreground } = label.secondary;
  const box = [styles.box, { backgroundColor: list.item.normal.background }];

  return (
    <PressableOpacity onPress={() => navigation.navigate('ListSearch', params)} style={styles.row}>
      <View style={[box, styles.field]}>
        <Icon name="search" size={18} color={foreground} />
        <Text color="secondary" numberOfLines={1} adjustsFontSizeToFit style={styles.field}>
          {t('search.input.placeholder')}
        </Text>
      </View>
      <View style={box}>
        <Icon name="filter" size={18} color={foreground} />
      </View>
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8, marginHorizontal: 16, marginVertical: 12 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    paddingHorizontal: 11,
    borderRadius: 12,
  },
  field: { flex: 1 },
});
