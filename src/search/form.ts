import { sumBy } from 'es-toolkit/math';
import { isEqual } from 'es-toolkit/predicate';
import type { ListSearchListItemsFilters } from '@/api/endpoints/listSearch';

/** The filters that the user can set. */
export type Filters = Omit<ListSearchListItemsFilters, 'lists' | 'currency'>;

export type ListSearchListItemsForm = { query: string; filters: Filters };

export const NO_FILTERS: Filters = {
  payers: [],
  involvedMembers: [],
  categories: [],
  amount: { min: null, max: null },
  period: { from: null, to: null },
  types: [],
  settled: null,
};

export const EMPTY_FORM: ListSearchListItemsForm = { query: '', filters: NO_FILTERS };

/** How many values are picked in these fields. */
export const pickedCount = (filters: Filters, fields: readonly (keyof Filters)[]) =>
  sumBy(fields, (field) => {
    const { amount, period, settled } = filters;
    if (field === 'amount') return Number(amount.min !== null) + Number(amount.max !== null);
    if (field === 'period') return Number(period.from !== null || period.to !== null);
    if (field === 'settled') return Number(settled !== null);
    return filters[field].length;
  });

const meaningOf = ({ query, filters }: ListSearchListItemsForm) => ({
  ...filters,
  // The field trims its text when it loses the focus.
  query: query.trim(),
  payers: [...filters.payers].sort(),
  involvedMembers: [...filters.involvedMembers].sort(),
  categories: [...filters.categories].sort(),
  types: [...filters.types].sort(),
});

/** Whether both ask the server the same, in whatever order the values were picked. */
export const isSameSearch = (a: ListSearchListItemsForm, b: ListSearchListItemsForm) =>
  isEqual(meaningOf(a), meaningOf(b));
