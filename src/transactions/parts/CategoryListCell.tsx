import { StyleSheet, View } from 'react-native';
import type { Category } from '@/api/records/categories';
import { ChoiceRow, type ChoiceRowProps } from '@/ui/rows/ChoiceRow';
import { categoryColors } from '@/ui/theme/categoryColors';
import { useTheme } from '@/ui/theme/useTheme';
import { FontAwesomeCategory } from './FontAwesomeCategory';

export const CATEGORY_LIST_CELL_HEIGHT = 48;

type CategoryListCellProps = Pick<ChoiceRowProps, 'isSelected' | 'role' | 'tabIndex'> & {
  category: Category;
  /** Shown in brackets after the name, unless it is 0. */
  count?: number;
  handlePress: (id: number) => void;
};

export function CategoryListCell({
  category: { id, icon, main_id, sub_description },
  count,
  handlePress,
  ...props
}: CategoryListCellProps) {
  const { background } = categoryColors(useTheme(), main_id);
  return (
    <ChoiceRow
      text={count ? `${sub_description} (${count})` : sub_description}
      leading={
        <View style={[styles.tile, { backgroundColor: background }]}>
          <FontAwesomeCategory icon={icon} main_id={main_id} />
        </View>
      }
      height={CATEGORY_LIST_CELL_HEIGHT}
      onPress={() => handlePress(id)}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  tile: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 6 },
});
