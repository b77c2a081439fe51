import { StyleSheet } from 'react-native';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';

/** The "add list" button in the tab's header. */
export function ListsHeaderRight({ area }: { area: 'small' | 'large' }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { foreground, background } = useTheme().colors.action.secondary;
  const [size, iconSize] = area === 'small' ? [30, 12] : [35, 14];
  return (
    <PressableOpacity
      aria-label={t('signed_in.list.add_list')}
      testID={tId('add-list-button-header')}
      hitSlop={HIT_SLOP}
      onPress={() => navigation.navigate('CreateList')}
      style={[
        styles.button,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: background },
      ]}
    >
      <Icon name="add" size={iconSize} color={foreground} strokeWidth={4} />
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
});
