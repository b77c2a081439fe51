/*
 * Checks with one mixed input how categories are counted, filtered and ordered. The result is
 * reduced to totals and ids, so that a failure shows the order directly.
 */
import { DEFAULT_MAIN_CATEGORY_ID } from '@/api/entities/categories';
import type { CategoryContainer } from '@/api/records/categories';
import { transformCategoryContainersToCategoryWithAggregationSections } from './countedSections';

const group = (main_id: number, ...ids: number[]) =>
  ids.map((id) => ({ category: { id, main_id } }) as CategoryContainer);

// Of group 2, category 22 drops out and 5 + 4 make 9. Key 11 comes twice and its last count, 3,
// holds. Category 41 stays with 0 because it is selected, and key 404 matches nothing.
test('lists what has results or is selected, most results first and the default group last', () => {
  const sections = transformCategoryContainersToCategoryWithAggregationSections(
    [
      group(1, 11, 12),
      group(2, 21, 22, 23),
      group(3, 31),
      group(4, 41),
      group(DEFAULT_MAIN_CATEGORY_ID, 99),
    ].flat(),
    [41],
    [
      { key: '11', count: 50 },
      { key: '21', count: 4 },
      { key: '23', count: 5 },
      { key: '99', count: 70 },
      { key: '404', count: 1 },
      { key: '11', count: 3 },
    ],
  );
  expect(
    sections.map(({ totalCount, categories }) => [
      totalCount,
      categories.map(({ category }) => category.id),
    ]),
  ).toEqual([
    [9, [23, 21]],
    [3, [11]],
    [0, [41]],
    [70, [99]],
  ]);
});
