import type { CallOptions } from '../client';
import type { CategoryContainer } from '../records/categories';
import { handledByCaller, handleGet, handlePost } from './requests';

export const getCategoriesApi = (options?: CallOptions) =>
  handleGet<{ data: CategoryContainer[] }>('/categories', { ...handledByCaller, ...options });

/** Guesses the category of a transaction from its description. */
export const postCategorySearchApi = (query: string, options?: CallOptions) =>
  handlePost<{ category?: { id: number } }>(
    '/categories/search',
    { category_search: { query } },
    { ...handledByCaller, ...options },
  );
