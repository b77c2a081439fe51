import { resetStoreThunk } from './logout';
import { createStore, rootReducer } from './store';
import type { RootState } from './types';

const KEPT = [
  'advertisement',
  'appSettings',
  'baseRates',
  'categories',
  'friends',
  'listInvite',
  'listQueue',
];

const initial = rootReducer(undefined, { type: 'start' });
const slices = Object.keys(initial) as (keyof RootState)[];

/** Replaces every value in a slice, and puts an entry into every empty map and array. */
function fill(value: unknown): unknown {
  if (Array.isArray(value)) return ['filled'];
  if (typeof value !== 'object' || value === null) return 'filled';
  const fields = Object.entries(value).map(([name, field]) => [name, fill(field)]);
  return fields.length > 0 ? Object.fromEntries(fields) : { filled: {} };
}

// Derived from the initial state, so that a new slice is filled too.
const full = fill(initial) as RootState;

test.each(slices.map((slice) => [KEPT.includes(slice) ? 'keeps' : 'clears', slice] as const))(
  'a logout %s %s',
  (outcome, slice) => {
    const store = createStore((state = full, action) => rootReducer(state, action));
    expect(store.getState()[slice]).not.toEqual(initial[slice]);

    store.dispatch(resetStoreThunk());
    expect(store.getState()[slice]).toEqual(outcome === 'keeps' ? full[slice] : initial[slice]);
  },
);
