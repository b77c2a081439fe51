import { makeStore } from '../store';
import {
  addOrUpdatePublicProfileContainer,
  getPublicProfileContainerByIdSelector,
} from './publicProfiles';

const avatar = { image: null, initials: 'AV', user_id: 'ana' };
const ana = { id: 'ana', user_id: 'ana', full_name: 'Ana', avatar, created_at: 1 };
const payment_methods = { bank_account: 'active' as const };

test.each([
  ['keeps them when the field is missing', {}, payment_methods],
  ['clears them when the field is null', { payment_methods: null }, null],
])('updating a profile with payment methods %s', (_, fields, expected) => {
  const store = makeStore({ persist: false });
  store.dispatch(
    addOrUpdatePublicProfileContainer({ public_profile: { ...ana, payment_methods } }),
  );
  store.dispatch(addOrUpdatePublicProfileContainer({ public_profile: { ...ana, ...fields } }));
  const stored = getPublicProfileContainerByIdSelector(store.getState(), 'ana');
  expect(stored?.public_profile.payment_methods).toEqual(expected);
});

test('a profile is cached for five minutes from its last update', () => {
  jest.useFakeTimers({ now: 0 });
  const store = makeStore({ persist: false });
  const expiry = () =>
    getPublicProfileContainerByIdSelector(store.getState(), 'ana')?.cache_expires_at;
  store.dispatch(addOrUpdatePublicProfileContainer({ public_profile: ana }));
  expect(expiry()).toBe(300_000);
  jest.setSystemTime(1000);
  store.dispatch(addOrUpdatePublicProfileContainer({ public_profile: ana }));
  expect(expiry()).toBe(301_000);
  jest.useRealTimers();
});
