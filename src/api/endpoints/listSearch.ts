import { dateToShortIsoString } from '../dates';
import type { ListSearchListItemsType } from '../entities/enumerations';
import { arg } from '../paths';
import { searchAggregationsShape, searchResultShape } from '../records/listItems';
import { pageOf } from '../records/paged';
import { both, record, type TypeOf } from '../shape';
import {
  aggregationCollectionArgs,
  appendQueryParams,
  filterArg,
  filterCollectionArgs,
  filterNestedArgs,
  pageArgs,
} from './query';
import { handleGet, unconditional } from './requests';

export type ListSearchListItemsFilters = {
  lists: string[];
  types: ListSearchListItemsType[];
  /** Null matches both settled and unsettled items. */
  settled: boolean | null;
  involvedMembers: string[];
  payers: string[];
  categories: number[];
  currency: string | null;
  /** Decimal numbers with ".", or what the user has typed of them. */
  amount: { min: string | null; max: string | null };
  period: { from: Date | null; to: Date | null };
};

export type ListSearchListItemsResponse = TypeOf<ReturnType<typeof searchPageOf>>;
const searchPageOf = (page: number) =>
  both(pageOf(searchResultShape, page), record({ aggregations: searchAggregationsShape }));

export const getListSearchListItemsApi = (
  query: string,
  page: number,
  perPage: number,
  aggregations: string[],
  { amount, currency, period, settled, ...filters }: ListSearchListItemsFilters,
  cacheKey: string,
) =>
  handleGet(
    searchPageOf(page),
    appendQueryParams('/list_items/search', [
      aggregationCollectionArgs(aggregations),
      arg('query', query),
      pageArgs(page, perPage),
      filterCollectionArgs('lists', filters.lists),
      filterCollectionArgs('types', filters.types),
      filterCollectionArgs('involved_members', filters.involvedMembers),
      filterCollectionArgs('payers', filters.payers),
      filterCollectionArgs('categories', filters.categories),
      settled !== null && filterArg('settled', settled),
      currency?.length === 3 && filterArg('currency', currency),
      filterNestedArgs('amount', { min: amount.min, max: amount.max }),
      (period.from || period.to) &&
        filterNestedArgs('period', {
          // The server only takes an end together with a start.
          from: period.from ? dateToShortIsoString(period.from) : '1970-01-01',
          to: period.to && dateToShortIsoString(period.to),
        }),
    ]),
    { ...unconditional, cacheKey },
  );
