import { useRef, useState } from 'react';
import { ListSearchListItemsFilterId } from '@/api/entities/enumerations';
import type { CategoryAggregation } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { selectCategories } from '@/state/slices/categories';
import { transformCategoryContainersToCategorySections } from '@/transactions/categorySections';
import { useDimensions } from '@/ui/window/useDimensions';
import { getCategoryCountsThunk } from '../thunks';
import { transformCategoryContainersToCategoryWithAggregationSections } from './countedSections';
import { FilterSheet, type FilterSheetProps } from './FilterSheet';
import { SearchCategoriesSection } from './SearchCategoriesSection';

/** The drag handle and the title. */
const HEADER_HEIGHT = 73;

export function SearchCategoriesSheet({ listId, ...sheet }: FilterSheetProps & { listId: string }) {
  const dispatch = useAppDispatch();
  const { screen } = useDimensions();
  const categories = useAppSelector(selectCategories);
  const [counts, setCounts] = useState<CategoryAggregation[]>([]);
  const [isLoading, setIsLoading] = useState(false);
  // These stay listed while the sheet is open, so that no row vanishes when it is unticked.
  const [idsAtOpening, setIdsAtOpening] = useState<number[]>([]);
  const latest = useRef<Promise<unknown>>(null);

  async function handlePresent() {
    setIdsAtOpening(sheet.filters.categories);
    setIsLoading(true);
    const request = dispatch(getCategoryCountsThunk(listId, sheet.filters)).catch(reportUnexpected);
    latest.current = request;
    const answer = await request;
    if (latest.current !== request) return;
    if (answer) setCounts(answer);
    setIsLoading(false);
  }

  const sections =
    counts.length > 0
      ? transformCategoryContainersToCategoryWithAggregationSections(
          categories,
          idsAtOpening,
          counts,
        )
      : transformCategoryContainersToCategorySections(categories);

  return (
    <FilterSheet
      id={ListSearchListItemsFilterId.Categories}
      isLoading={isLoading}
      isSearchDisabled={isLoading && counts.length === 0}
      // Opens tall, so that the sheet doesn't move when a section unfolds.
      minHeight={screen.height * 0.9 - HEADER_HEIGHT}
      onPresent={handlePresent}
      {...sheet}
    >
      {sections.map((section) => (
        <SearchCategoriesSection
          key={section.id}
          section={section}
          categoryIds={sheet.filters.categories}
          onChange={(ids) => sheet.onChange({ categories: ids })}
        />
      ))}
    </FilterSheet>
  );
}
