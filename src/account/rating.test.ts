/*
 * Runs the rating thunks against an unpersisted store with the clock frozen at `now`. The tests
 * put settings and, where needed, a user in the store, run one thunk and check its answer or the
 * settings that it leaves behind.
 */
import { makeUser } from '@server/store/records';
import { appSettingsSelector, updateAppSettings } from '@/state/slices/appSettings';
import { updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';
import { canAskForRatingThunk, incrementSessionCountThunk } from './rating';

const now = new Date('2024-05-31T12:00:00Z').getTime();
const minutes = (count: number) => count * 60_000;
const days = (count: number) => minutes(count * 24 * 60);

jest.useFakeTimers({ now });

// Whole hours are compared with 12: 719 minutes make 11 and don't count, 720 make 12 and do. A
// clock set back by 600 minutes gives -10, which doesn't count either.
test.each([
  ['it is the first ever', 0, 3],
  ['it is 11 hours and 59 minutes after the last session', now - minutes(719), 2],
  ['it is 12 hours after the last session', now - minutes(720), 3],
  ['the clock was set back to before the last session', now + minutes(600), 2],
])('the session count after opening the app when %s', (_, sessionStartTime, sessionCount) => {
  const store = makeStore({ persist: false });
  store.dispatch(updateAppSettings({ sessionCount: 2, sessionStartTime }));
  store.dispatch(incrementSessionCountThunk());
  const settings = appSettingsSelector(store.getState());
  expect(settings.sessionCount).toBe(sessionCount);
  expect(settings.sessionStartTime).toBe(sessionCount === 3 ? now : sessionStartTime);
});

// Whole days count, so 29.9 days are 29, one short. In each refused row just one condition fails.
test.each([
  ['after 30 days and 6 sessions', 30, { sessionCount: 6 }, true],
  ['after 29 days', 29.9, { sessionCount: 10 }, false],
  ['after 5 sessions', 90, { sessionCount: 5 }, false],
  [
    'after the user has declined permanently',
    90,
    { sessionCount: 6, stopAskForRating: true },
    false,
  ],
])('whether to ask for a rating %s', (_, accountDays, settings, isAsked) => {
  const store = makeStore({ persist: false });
  // `created_at` is in seconds, `now` in milliseconds.
  store.dispatch(updateUser(makeUser({ created_at: (now - days(accountDays)) / 1000 })));
  store.dispatch(updateAppSettings(settings));
  expect(store.dispatch(canAskForRatingThunk())).toBe(isAsked);
  // The prompt is counted before it is shown.
  expect(appSettingsSelector(store.getState())).toMatchObject(
    isAsked ? { askForRatingCount: 1, sessionCount: 0, sessionStartTime: now } : settings,
  );
});

// Six sessions are enough, so the refusal has to come from the missing user.
test('a signed-out user is not asked for a rating', () => {
  const store = makeStore({ persist: false });
  store.dispatch(updateAppSettings({ sessionCount: 6 }));
  expect(store.dispatch(canAskForRatingThunk())).toBe(false);
});
