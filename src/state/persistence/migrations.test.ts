import { apiClient } from '@/api/apiClient';
import { MIGRATION_VERSION, migrate } from './migrations';

const edit = { queue_id: '1' };
const emptyQueue = { expenses: [], incomes: [], list_payments: [], edits: [] };

test.each([
  ['a light theme becomes "auto"', 0, { theme: 'light' }, { theme: 'auto' }],
  ['a dark theme is kept', 0, { theme: 'dark' }, { theme: 'dark' }],
  ['the language is reset to "auto"', 7, { language: 'nl' }, { language: 'auto' }],
  ['from version 8, only the new settings are added', 8, { language: 'nl' }, { language: 'nl' }],
])('%s', (_, version, appSettings, expected) => {
  const migrated = migrate({ appSettings }, version).appSettings;
  expect(migrated).toMatchObject({ ...expected, hasIdealEnabled: true });
});

test.each([
  ['is created when missing', undefined, emptyQueue],
  [
    'keeps everything except money transfers',
    { edits: [edit], list_payments: [edit] },
    { edits: [edit] },
  ],
])('the queue %s', (_, listQueue, expected) => {
  expect(migrate({ listQueue }, 3).listQueue).toEqual({ ...emptyQueue, ...expected });
});

test('resetting localSync also clears the ETag cache', () => {
  const clearCache = jest.spyOn(apiClient, 'clearCache');
  expect(migrate({ localSync: { lists: {} } }, 6).localSync).toEqual({});
  expect(clearCache).toHaveBeenCalledWith();
});

test('a state of the current version is returned unchanged', () => {
  const state = { appSettings: { theme: 'light' } };
  expect(migrate(state, MIGRATION_VERSION)).toBe(state);
});
