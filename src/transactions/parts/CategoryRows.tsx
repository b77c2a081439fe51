import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { CategorySection } from '../categorySections';
import { CATEGORY_LIST_CELL_HEIGHT, CategoryListCell } from './CategoryListCell';

type CategoryRowsProps = {
  section: CategorySection;
  isOpen: boolean;
  role: 'radio' | 'checkbox';
  selectedIds: number[];
  onPress: (id: number) => void;
};

/** The categories of a section, which unfold below its title. */
export function CategoryRows({ section, isOpen, role, selectedIds, onPress }: CategoryRowsProps) {
  const height = isOpen ? section.categories.length * CATEGORY_LIST_CELL_HEIGHT : 0;
  const unfold = useAnimatedStyle(() => ({ height: withTiming(height, { duration: 200 }) }));

  return (
    <Animated.View
      role={role === 'radio' ? 'radiogroup' : 'group'}
      aria-label={section.title}
      aria-hidden={!isOpen}
      style={[styles.rows, unfold]}
    >
      {section.categories.map(({ category, count }) => (
        <CategoryListCell
          key={category.id}
          category={category}
          count={count}
          role={role}
          isSelected={selectedIds.includes(category.id)}
          tabIndex={isOpen ? 0 : -1}
          handlePress={onPress}
        />
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ rows: { overflow: 'hidden' } });
