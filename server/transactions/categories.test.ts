import type { CategoryContainer } from '@/api/records/categories';
import { categoryRoutes } from './categories';

test.each(['en', 'nl', 'de'])(
  'no name of a category in %s suggests another category',
  async (language) => {
    const routes = categoryRoutes();
    const headers = { 'Accept-Language': language, 'Content-Type': 'application/json' };
    const { data } = (await (await routes.request('/categories', { headers })).json()) as {
      data: CategoryContainer[];
    };
    const wrong: Record<string, number> = {};
    for (const { category } of data) {
      const body = JSON.stringify({ category_search: { query: category.sub_description } });
      const answer = await routes.request('/categories/search', { method: 'POST', headers, body });
      const found = ((await answer.json()) as Partial<CategoryContainer>).category;
      if (found && found.id !== category.id) wrong[category.sub_description] = found.id;
    }
    expect(wrong).toEqual({});
  },
);
