import { difference, union, xor } from 'es-toolkit/array';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CategorySection } from '@/transactions/categorySections';
import { CATEGORY_LIST_CELL_HEIGHT } from '@/transactions/parts/CategoryListCell';
import { CategoryRows } from '@/transactions/parts/CategoryRows';
import { GenericCheckBox } from '@/ui/controls/GenericCheckBox';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { isDefaultSection } from './countedSections';

type SearchCategoriesSectionProps = {
  section: CategorySection;
  /** The picked ids of all sections. */
  categoryIds: number[];
  onChange: (categoryIds: number[]) => void;
};

/** A main category. Its title unfolds the categories, and its check box picks them all. */
export function SearchCategoriesSection({
  section,
  categoryIds,
  onChange,
}: SearchCategoriesSectionProps) {
  const { title, totalCount, categories } = section;
  const ids = categories.map(({ category }) => category.id);
  const hasAll = ids.every((id) => categoryIds.includes(id));
  const hasSome = ids.some((id) => categoryIds.includes(id));
  const hasRows = !isDefaultSection(section);
  const [isOpen, setIsOpen] = useState(hasSome);

  function toggleAll() {
    onChange(hasAll ? difference(categoryIds, ids) : union(categoryIds, ids));
    setIsOpen(!hasAll);
  }

  return (
    <View>
      <View style={styles.header}>
        <PressableRow
          aria-expanded={hasRows ? isOpen : undefined}
          onPress={hasRows ? () => setIsOpen(!isOpen) : toggleAll}
          style={styles.title}
        >
          <Text weight="bold" numberOfLines={1}>
            {totalCount > 0 ? `${title} (${totalCount})` : title}
          </Text>
        </PressableRow>
        <PressableRow
          role="checkbox"
          aria-label={title}
          aria-checked={hasAll || (hasSome && 'mixed')}
          onPress={toggleAll}
          style={styles.checkBox}
        >
          <GenericCheckBox isSelected={hasAll} isPartialSelected={hasSome} />
        </PressableRow>
      </View>
      {hasRows && (
        <CategoryRows
          section={section}
          isOpen={isOpen}
          role="checkbox"
          selectedIds={categoryIds}
          onPress={(id) => onChange(xor(categoryIds, [id]))}
        />
      )}
      <GenericSeparator />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: CATEGORY_LIST_CELL_HEIGHT, flexDirection: 'row' },
  title: { flex: 1 },
  checkBox: { width: 52 },
});
