import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { Icon } from '@/ui/Icon';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

const LIST_LIST_EXTRA_HEADER_HEIGHT = 45;

/** The row that opens the archived lists. */
export function ListListExtraHeader({ count }: { count: number }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { label } = useTheme().colors;
  return (
    <>
      <PressableRow onPress={() => navigation.navigate('ArchivedLists')} style={styles.row}>
        <View style={styles.icon}>
          <Icon name="archive" size={20} color={label.secondary.foreground} />
        </View>
        <Text weight="bold">
          {t('signed_in.list.archived')} ({count})
        </Text>
      </PressableRow>
      <GenericSeparator />
    </>
  );
}

const styles = StyleSheet.create({
  row: { height: LIST_LIST_EXTRA_HEADER_HEIGHT },
  icon: { width: 60, alignItems: 'center' },
});
