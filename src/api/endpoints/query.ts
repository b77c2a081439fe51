import type { SortingFieldSort } from '../entities/enumerations';
import { arg } from '../paths';

type Value = string | number | boolean;

/** Falsy arguments are omitted. */
export const appendQueryParams = (path: string, args: (string | false | null | undefined)[]) =>
  `${path}?${args.filter(Boolean).join('&')}`;

export const pageArgs = (page: number, perPage: number) =>
  `${arg('page', page)}&${arg('per_page', perPage)}`;

export const filterArg = (name: string, value: Value) => arg(`filter[${name}]`, value);

/** Joins the values with commas: filter[state]=paid%2Cunpaid. */
export const filterCollectionArgs = (name: string, values: readonly Value[]) =>
  filterArg(name, values.join());

/** One argument per non-null field: filter[amount][min]=10&filter[amount][max]=20. */
export const filterNestedArgs = (name: string, record: Record<string, Value | null>) =>
  Object.entries(record)
    .map(([member, value]) => value !== null && arg(`filter[${name}][${member}]`, value))
    .filter(Boolean)
    .join('&');

export const sortArg = (fields: readonly string[], order: SortingFieldSort) =>
  fields.map((field) => arg(`sort[${field}]`, order)).join('&');

export const aggregationCollectionArgs = (names: readonly string[]) =>
  arg('aggregations', names.join());
