import {
  hideAdvertisementPositionThunk,
  updateAdvertisementDefinitions,
  updateAdvertisementHide,
} from '@/state/slices/advertisement';
import { makeStore } from '@/state/store';
import {
  getAdvertisementDefinitionByIdSelector,
  hasAdvertisementForPositionSelector,
} from './definitions';

afterEach(() => jest.useRealTimers());

const start = (...definitions: unknown[]) => {
  const store = makeStore({ persist: false });
  store.dispatch(updateAdvertisementDefinitions(definitions));
  return { store, isShown: () => hasAdvertisementForPositionSelector(store.getState(), 'lists') };
};

const period = { start: '2024-05-03 09:00:00', end: '2024-05-03 18:00:00' };
const picnic = { id: 'picnic', version: 2, position: 'lists', period, metadata: {}, children: [] };

/** Sets the clock, in the device's time zone. */
const at = (time: string) => jest.useFakeTimers({ now: new Date(`2024-05-03T${time}`) });

test.each([
  ['08:59:59.999', false],
  ['09:00:00.000', true],
  ['18:00:00.000', true],
  ['18:00:00.001', false],
])('the visibility of an advertisement that runs from 9:00 to 18:00, at %s', (time, shown) => {
  at(time);
  expect(start(picnic).isShown()).toBe(shown);
});

test.each([
  [
    'the first match has expired',
    [{ ...picnic, period: { ...period, end: period.start } }, picnic],
  ],
  ['its version is unsupported', [{ ...picnic, version: 3 }]],
  ['its version is a string', [{ ...picnic, version: '2' }]],
  ['it has no period', [{ ...picnic, period: undefined }]],
  ['its period is invalid', [{ ...picnic, period: { start: 5, end: null } }]],
  [
    'its period has dates without times',
    [{ ...picnic, period: { start: '2024-05-03', end: '2024-05-04' } }],
  ],
  ['its start is a record', [{ ...picnic, period: { ...period, start: { toString: 1 } } }]],
  ['its id is a record', [{ ...picnic, id: {} }]],
  ['all definitions are malformed', [null, 'picnic', 2, []]],
])('no advertisement is shown when %s', (_, definitions) => {
  at('12:00:00');
  expect(start(...definitions).isShown()).toBe(false);
});

test('a dismissed position stays hidden for 24 hours', () => {
  at('12:00:00');
  const always = { start: '2000-01-01 00:00:00', end: '2100-01-01 00:00:00' };
  const { store, isShown } = start({ ...picnic, period: always });
  store.dispatch(hideAdvertisementPositionThunk('lists'));
  jest.advanceTimersByTime(24 * 60 * 60 * 1000);
  expect(isShown()).toBe(false);
  jest.advanceTimersByTime(1);
  expect(isShown()).toBe(true);

  store.dispatch(updateAdvertisementHide({ position: 'lists', timestamp: Date.now() + 0.5 }));
  expect(isShown()).toBe(true);
});

test('the lookup by id skips unsupported versions', () => {
  const { store } = start({ ...picnic, version: 1 }, picnic);
  expect(getAdvertisementDefinitionByIdSelector(store.getState(), 'picnic')).toEqual(picnic);
});
