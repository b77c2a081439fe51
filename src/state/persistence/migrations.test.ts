import { apiClient } from '@/api/apiClient';
import { migrate } from './migrations';

const edit = { queue_id: '1' };
const emptyQueue = { expenses: [], incomes: [], list_payments: [], edits: [] };

test.each([
  ['a light theme gives way to the device’s', 0, { theme: 'light' }, { theme: 'auto' }],
  ['a dark theme stays', 0, { theme: 'dark' }, { theme: 'dark' }],
  ['the language is chosen afresh', 7, { language: 'nl' }, { language: 'auto' }],
  ['settings get their new fields only', 8, { language: 'nl' }, { language: 'nl' }],
])('%s', (_, version, appSettings, expected) => {
  const migrated = migrate({ appSettings }, version).appSettings;
  expect(migrated).toMatchObject({ ...expected, hasIdealEnabled: true });
});

test.each([
  ['is made when there is none', undefined, emptyQueue],
  ['keeps all but transfers', { edits: [edit], list_payments: [edit] }, { edits: [edit] }],
])('the queue %s', (_, listQueue, expected) => {
  expect(migrate({ listQueue }, 3).listQueue).toEqual({ ...emptyQueue, ...expected });
});

test('what is no longer called fresh is asked for in full', () => {
  const clearCache = jest.spyOn(apiClient, 'clearCache');
  expect(migrate({ localSync: { lists: {} } }, 6).localSync).toEqual({});
  expect(clearCache).toHaveBeenCalledWith();
});

test('a state of this version stays as it is', () => {
  const state = { appSettings: { theme: 'light' } };
  expect(migrate(state, 9)).toBe(state);
});
