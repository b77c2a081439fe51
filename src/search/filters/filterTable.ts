import { ListSearchListItemsFilterId as Id } from '@/api/entities/enumerations';
import type { PlainKey } from '@/localisation/keys';
import type { Filters } from '../form';

type FilterDescription = {
  label: PlainKey;
  title: PlainKey;
  /** The fields that the chip counts and the sheet resets. */
  track: (keyof Filters)[];
};

// biome-ignore format: a table reads better this way.
export const SEARCH_FILTERS: Record<Id, FilterDescription> = {
  [Id.Payers]: { label: 'search.filters.payers', title: 'search.sheets.payers', track: ['payers'] },
  [Id.Participants]: { label: 'search.filters.participants', title: 'search.sheets.participants', track: ['involvedMembers'] },
  [Id.Categories]: { label: 'search.filters.categories', title: 'search.sheets.categories', track: ['categories'] },
  [Id.Amount]: { label: 'search.filters.amount', title: 'search.sheets.amount', track: ['amount'] },
  [Id.Period]: { label: 'search.filters.period', title: 'search.sheets.period', track: ['period'] },
  [Id.Type]: { label: 'search.filters.type', title: 'search.sheets.type', track: ['types', 'settled'] },
};

/** A range is one choice, so its chip shows no number. */
export const checkCanShowCounter = (id: Id) => id !== Id.Amount && id !== Id.Period;
