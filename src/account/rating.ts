import { differenceInDays } from 'date-fns/differenceInDays';
import { differenceInHours } from 'date-fns/differenceInHours';
import { Platform } from 'react-native';
import { analytics } from '@/platform/services/analytics';
import { appSettingsSelector, updateAppSettings } from '@/state/slices/appSettings';
import { userSelector } from '@/state/slices/user';
import type { AppThunk } from '@/state/types';

const HOURS_BETWEEN_SESSIONS = 12;
const MIN_ACCOUNT_DAYS = 30;
const MIN_SESSIONS = 6;

/** Counts opening the app as a new session if the last one began long enough ago. */
export const incrementSessionCountThunk = (): AppThunk<void> => (dispatch, getState) => {
  const { sessionCount, sessionStartTime } = appSettingsSelector(getState());
  const now = Date.now();
  const isFirst = sessionStartTime === 0;
  if (isFirst || differenceInHours(now, sessionStartTime) >= HOURS_BETWEEN_SESSIONS) {
    dispatch(updateAppSettings({ sessionCount: sessionCount + 1, sessionStartTime: now }));
  }
};

/** Whether it is time to ask for a rating. Returning true also records the prompt as shown. */
export const canAskForRatingThunk = (): AppThunk<boolean> => (dispatch, getState) => {
  const { user, isLoggedIn } = userSelector(getState());
  const { sessionCount, askForRatingCount, stopAskForRating } = appSettingsSelector(getState());
  const now = Date.now();
  const days = differenceInDays(now, user.created_at * 1000);
  if (!isLoggedIn || days < MIN_ACCOUNT_DAYS || stopAskForRating || sessionCount < MIN_SESSIONS) {
    return false;
  }

  dispatch(
    updateAppSettings({
      askForRatingCount: askForRatingCount + 1,
      sessionCount: 0,
      sessionStartTime: now,
    }),
  );
  analytics.logEvent('ask_for_rating', { sessionCount, days, os: Platform.OS });
  return true;
};
