import { categoriesReducer, upsertCategories } from './categories';

const category = (
  id: number,
  main_description: string,
  sub_description: string,
  { main_id = 1, sub_id = id } = {},
) => ({ category: { id, main_id, main_description, sub_id, sub_description, icon: '' } });

test('categories are sorted by description, with the catch-all ones last', () => {
  const { entities, ids } = categoriesReducer(
    undefined,
    upsertCategories([
      category(1, 'Aaa', 'General', { main_id: 999900000 }),
      category(2, 'Transport', 'Aaa', { sub_id: 99999 }),
      category(3, 'Transport', 'Taxi'),
      category(4, 'Transport', 'Bus'),
      category(5, 'food', 'Groceries'),
      category(6, 'Élan', 'Sport'),
    ]),
  );
  const names = ids.map((id) => {
    const { main_description, sub_description } = entities[id]?.category ?? {};
    return `${main_description} ${sub_description}`;
  });
  expect(names).toEqual([
    'Transport Bus',
    'Transport Taxi',
    'Transport Aaa',
    'food Groceries',
    'Élan Sport',
    'Aaa General',
  ]);
});
