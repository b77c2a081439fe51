import type { Category } from '@/api/records/categories';
import {
  reorderCategoriesOnSelectedCategory,
  transformCategoryContainersToCategorySections,
} from './categorySections';

const makeCategory = (main_id: number, sub_id: number): Category => ({
  id: main_id + sub_id,
  main_id,
  main_description: `Group ${main_id}`,
  sub_id,
  sub_description: '',
  icon: 'tag',
});

const sections = transformCategoryContainersToCategorySections(
  [makeCategory(0, 1), makeCategory(0, 2), makeCategory(200, 1), makeCategory(100, 1)].map(
    (category) => ({ category }),
  ),
);

test('every main category gets a section, also a first one with the id 0', () => {
  expect(
    sections.map(({ title, categories }) => [title, categories.map(({ category }) => category.id)]),
  ).toEqual([
    ['Group 0', [1, 2]],
    ['Group 200', [201]],
    ['Group 100', [101]],
  ]);
});

test.each([
  ['the selected section comes first', makeCategory(100, 1), [100, 0, 200]],
  ['without a selection the order stays', undefined, [0, 200, 100]],
])('%s', (_, selected, ids) => {
  expect(reorderCategoriesOnSelectedCategory(sections, selected).map(({ id }) => id)).toEqual(ids);
});
