import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Icon } from '@/ui/Icon';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { QuicksandBold } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

const LIST_LIST_EXTRA_HEADER_HEIGHT = 45;

/** Leads to the archived lists. */
export function ListListExtraHeader({ count }: { count: number }) {
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { list, label } = useTheme().colors;
  return (
    <>
      <Pressable
        role="button"
        onPress={() => navigation.navigate('ArchivedLists')}
        style={({ pressed }) => [
          styles.row,
          { backgroundColor: list.item[pressed ? 'pressed' : 'normal'].background },
        ]}
      >
        <View style={styles.icon}>
          <Icon name="archive" size={20} color={label.secondary.foreground} />
        </View>
        <QuicksandBold style={[styles.label, { color: label.primary.foreground }]}>
          {t('signed_in.list.archived')} ({count})
        </QuicksandBold>
      </Pressable>
      <GenericSeparator />
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: LIST_LIST_EXTRA_HEADER_HEIGHT,
    paddingHorizontal: 16,
  },
  icon: { width: 60, alignItems: 'center' },
  label: { fontSize: 16 },
});
