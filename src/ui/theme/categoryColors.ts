/*
 * Looks up a main category's colours, with `DEFAULT` for ids that are not listed.
 */
import type { Theme } from './Theme';

export function categoryColors({ colors: { category } }: Theme, mainCategoryId: number) {
  return category[mainCategoryId as keyof typeof category] ?? category.DEFAULT;
}
