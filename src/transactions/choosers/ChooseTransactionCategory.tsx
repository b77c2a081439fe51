import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { Category } from '@/api/records/categories';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { selectCategories } from '@/state/slices/categories';
import { useFetchOnMount } from '@/state/useFetchOnMount';
import { Icon } from '@/ui/Icon';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { getCategoriesThunk } from '../categories';
import {
  type CategorySection,
  reorderCategoriesOnSelectedCategory,
  transformCategoryContainersToCategorySections,
} from '../categorySections';
import { CATEGORY_LIST_CELL_HEIGHT } from '../parts/CategoryListCell';
import { CategoryRows } from '../parts/CategoryRows';

export function ChooseTransactionCategory({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'ChooseTransactionCategory'>) {
  const { categoryId, backRoute } = route.params;
  const categories = useAppSelector(selectCategories);
  const { hasFailed, fetch } = useFetchOnMount(getCategoriesThunk, useAppLanguage());

  const selected = categories.find(({ category }) => category.id === categoryId)?.category;
  const sections = reorderCategoriesOnSelectedCategory(
    transformCategoryContainersToCategorySections(categories),
    selected,
  );
  const choose = (id: number) => navigation.popTo(backRoute, { categoryId: id }, { merge: true });

  return (
    <Page variant={PageVariant.Secondary} useScrollView bounces>
      {sections.length === 0 && (
        <ListTimeout hasNetworkError={hasFailed} onFetchAgain={fetch} centered>
          <Loader />
        </ListTimeout>
      )}
      {sections.map((section) => (
        <Accordion key={section.id} section={section} selected={selected} onChoose={choose} />
      ))}
    </Page>
  );
}

type AccordionProps = {
  section: CategorySection;
  selected?: Category;
  onChoose: (id: number) => void;
};

function Accordion({ section, selected, onChoose }: AccordionProps) {
  const [isOpen, setIsOpen] = useState(section.id === selected?.main_id);

  return (
    <View>
      <PressableRow aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} style={styles.header}>
        <Text weight="bold" numberOfLines={1} style={styles.title}>
          {section.title}
        </Text>
        <Chevron pointsUp={isOpen} />
      </PressableRow>
      <CategoryRows
        section={section}
        isOpen={isOpen}
        role="radio"
        selectedIds={selected ? [selected.id] : []}
        onPress={onChoose}
      />
      <GenericSeparator />
    </View>
  );
}

function Chevron({ pointsUp }: { pointsUp: boolean }) {
  const { secondary } = useTheme().colors.label;
  const turn = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(pointsUp ? '-180deg' : '0deg', { duration: 300 }) }],
  }));
  return (
    <Animated.View style={turn}>
      <Icon name="chevronDown" size={20} color={secondary.foreground} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  header: { height: CATEGORY_LIST_CELL_HEIGHT },
  title: { flex: 1 },
});
