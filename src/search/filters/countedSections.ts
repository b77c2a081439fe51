/*
 * Joins the categories with the result counts of a search and returns them as sorted sections.
 * Each section is counted, filtered and sorted inside first; then empty sections go, and the rest
 * are ordered by their totals.
 */
import { sumBy } from 'es-toolkit/math';
import { DEFAULT_MAIN_CATEGORY_ID } from '@/api/entities/categories';
import type { CategoryContainer } from '@/api/records/categories';
import type { CategoryAggregation } from '@/api/records/listItems';
import {
  type CategorySection,
  transformCategoryContainersToCategorySections,
} from '@/transactions/categorySections';

/**
 * Serves as the first sort key of the sections: true counts as 1, so the default section comes
 * last even with 70 results against 3.
 */
export const isDefaultSection = ({ id }: CategorySection) => id === DEFAULT_MAIN_CATEGORY_ID;

/** The categories that have results or are selected, those with the most results first. */
export function transformCategoryContainersToCategoryWithAggregationSections(
  containers: CategoryContainer[],
  selected: number[],
  aggregations: CategoryAggregation[],
): CategorySection[] {
  // Keys are turned into numbers to match the category ids. If a key occurs twice, its last count
  // wins.
  const counts = new Map(aggregations.map(({ key, count }) => [Number(key), count]));
  return transformCategoryContainersToCategorySections(containers)
    .map((section) => {
      // A category missing from the counts gets 0, and then stays only if it is selected.
      const categories = section.categories
        .map(({ category }) => ({ category, count: counts.get(category.id) ?? 0 }))
        .filter(({ category, count }) => count > 0 || selected.includes(category.id))
        .sort((a, b) => b.count - a.count);
      return { ...section, categories, totalCount: sumBy(categories, ({ count }) => count) };
    })
    .filter(({ categories }) => categories.length > 0)
    .sort(
      (a, b) =>
        Number(isDefaultSection(a)) - Number(isDefaultSection(b)) || b.totalCount - a.totalCount,
    );
}
