import type { CallOptions } from '../client';
import { categoryContainerShape } from '../records/categories';
import { collectionOf } from '../records/paged';
import { integer, orAbsent, record } from '../shape';
import { changesNothing, handledByCaller, handleGet, handlePost } from './requests';

export const getCategoriesApi = (options?: CallOptions) =>
  handleGet(collectionOf(categoryContainerShape), '/categories', {
    ...handledByCaller,
    ...options,
  });

/** Guesses the category of a transaction from its description. */
export const postCategorySearchApi = (query: string, options?: CallOptions) =>
  handlePost(
    record({ category: orAbsent(record({ id: integer })) }),
    '/categories/search',
    { category_search: { query } },
    { ...changesNothing, ...options },
  );
