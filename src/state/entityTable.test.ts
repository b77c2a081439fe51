import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { entityTable } from './entityTable';

type Coat = { id: string; size: number; lining?: { colour: string } };

const table = entityTable<Coat>(
  ({ id }) => id,
  (a, b) => a.size - b.size,
);
// Tested through a slice, because in a real reducer the state is an Immer draft.
const coats = createSlice({
  name: 'coats',
  initialState: { ...table.empty, wardrobe: 'hall' },
  reducers: {
    upsert: (state, { payload }: PayloadAction<Coat[]>) => table.upsert(state, payload),
    remove: (state, { payload }: PayloadAction<string[]>) => table.remove(state, payload),
  },
});
const { upsert, remove } = coats.actions;

const start = coats.reducer(
  undefined,
  upsert([
    { id: 'long', size: 3 },
    { id: 'short', size: 1, lining: { colour: 'red' } },
    { id: 'rain', size: 2 },
  ]),
);
const ids = (state: typeof start) => table.all(state).map(({ id }) => id);

test("upsert keeps the rows sorted and preserves the slice's other fields", () => {
  expect(ids(start)).toEqual(['short', 'rain', 'long']);
  const grown = coats.reducer(start, upsert([{ id: 'short', size: 4 }]));
  expect(ids(grown)).toEqual(['rain', 'long', 'short']);
  expect(grown.wardrobe).toBe('hall');
});

test('upsert keeps stored fields that the new row lacks', () => {
  const { entities } = coats.reducer(start, upsert([{ id: 'short', size: 2 }]));
  expect(entities.short).toEqual({ id: 'short', size: 2, lining: { colour: 'red' } });
});

test.each([
  ['equal rows are upserted', upsert([{ id: 'short', size: 1, lining: { colour: 'red' } }])],
  ['unknown rows are removed', remove(['hat'])],
])('the state is the same object when %s', (_, action) => {
  expect(coats.reducer(start, action)).toBe(start);
});

test('unchanged ids, rows and nested fields keep their references', () => {
  const next = coats.reducer(start, upsert([{ id: 'short', size: 1.5 }]));
  expect(next.ids).toBe(start.ids);
  expect(next.entities.long).toBe(start.entities.long);
  expect(next.entities.short?.lining).toBe(start.entities.short?.lining);
  expect(table.all(next)).toBe(table.all({ ...next }));
});
