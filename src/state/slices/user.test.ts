import { makeUser } from '@server/store/records';
import { makeStore } from '../store';
import { updateUser, userSelector } from './user';

const select = (fields: Parameters<typeof makeUser>[0]) => {
  const store = makeStore({ persist: false });
  store.dispatch(updateUser(makeUser(fields)));
  return userSelector(store.getState());
};

test.each([
  ['confirmed', 'ana', true],
  ['confirmed', '', false],
  ['new', 'ana', false],
] as const)('a %s user with the id "%s" counts as signed in: %s', (state, id, isLoggedIn) => {
  expect(select({ state, id }).isLoggedIn).toBe(isLoggedIn);
});

test.each([
  [true, '1.0.0', true],
  [true, '4.0.9', true],
  [true, '4.0.34', true],
  [true, '4.0.35', false],
  [true, '10.0.0', false],
  [false, '1.0.0', false],
])(
  'a feature flag with active: %s and min_version %s is enabled: %s',
  (active, min_version, expected) => {
    expect(select({ features: { ads: { active, min_version } } }).features).toEqual({
      ads: expected,
    });
  },
);
