import { partition } from 'es-toolkit/array';
import type { Category, CategoryContainer } from '@/api/records/categories';

/** A main category with its categories. The counts are those of a search, otherwise 0. */
export type CategorySection = {
  id: number;
  title: string;
  totalCount: number;
  categories: { category: Category; count: number }[];
};

/** Expects the store's order, in which the categories of a main category stand together. */
export function transformCategoryContainersToCategorySections(containers: CategoryContainer[]) {
  const sections: CategorySection[] = [];
  for (const { category } of containers) {
    let section = sections.at(-1);
    if (section?.id !== category.main_id) {
      section = {
        id: category.main_id,
        title: category.main_description,
        totalCount: 0,
        categories: [],
      };
      sections.push(section);
    }
    section.categories.push({ category, count: 0 });
  }
  return sections;
}

/** Moves the selected category's section to the front. */
export const reorderCategoriesOnSelectedCategory = (
  sections: CategorySection[],
  selectedCategory?: Category,
) => partition(sections, ({ id }) => id === selectedCategory?.main_id).flat();
