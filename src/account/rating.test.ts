import { makeUser } from '@server/store/records';
import { appSettingsSelector, updateAppSettings } from '@/state/slices/appSettings';
import { updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';
import { canAskForRatingThunk, incrementSessionCountThunk } from './rating';

const now = new Date('2024-05-31T12:00:00Z').getTime();
const minutes = (count: number) => count * 60_000;
const days = (count: number) => minutes(count * 24 * 60);

jest.useFakeTimers({ now });

test.each([
  ['the first one ever', 0, 3],
  ['11 hours and 59 minutes after the last one', now - minutes(719), 2],
  ['12 hours after the last one', now - minutes(720), 3],
  ['before the last one, by a clock that was set back', now + minutes(600), 2],
])('a return to the app counts as a session: %s', (_, sessionStartTime, sessionCount) => {
  const store = makeStore({ persist: false });
  store.dispatch(updateAppSettings({ sessionCount: 2, sessionStartTime }));
  store.dispatch(incrementSessionCountThunk());
  const settings = appSettingsSelector(store.getState());
  expect(settings.sessionCount).toBe(sessionCount);
  expect(settings.sessionStartTime).toBe(sessionCount === 3 ? now : sessionStartTime);
});

test.each([
  ['after 30 days and 6 sessions', 30, { sessionCount: 6 }, true],
  ['after 29 days', 29.9, { sessionCount: 10 }, false],
  ['after 5 sessions', 90, { sessionCount: 5 }, false],
  ['when the user has declined for good', 90, { sessionCount: 6, stopAskForRating: true }, false],
])('people are asked to rate the app: %s', (_, accountDays, settings, isAsked) => {
  const store = makeStore({ persist: false });
  store.dispatch(updateUser(makeUser({ created_at: (now - days(accountDays)) / 1000 })));
  store.dispatch(updateAppSettings(settings));
  expect(store.dispatch(canAskForRatingThunk())).toBe(isAsked);
  // The ask counts before anything shows.
  expect(appSettingsSelector(store.getState())).toMatchObject(
    isAsked ? { askForRatingCount: 1, sessionCount: 0, sessionStartTime: now } : settings,
  );
});

test('nobody is asked while signed out', () => {
  const store = makeStore({ persist: false });
  store.dispatch(updateAppSettings({ sessionCount: 6 }));
  expect(store.dispatch(canAskForRatingThunk())).toBe(false);
});
