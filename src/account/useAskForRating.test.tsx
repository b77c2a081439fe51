import { makeUser } from '@server/store/records';
import { act, renderHook } from '@testing-library/react-native';
import { askForReview, openStorePage } from '@/platform/services/review';
import { showPlatformAlert } from '@/platform/views/alert';
import { updateAppSettings } from '@/state/slices/appSettings';
import { updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';
import { pressAlertButton } from '@/testing/alerts';
import { withStore } from '@/testing/withStore';
import { useAskForRating } from './useAskForRating';

function startWithRegular() {
  const store = makeStore({ persist: false });
  store.dispatch(updateUser(makeUser()));
  store.dispatch(updateAppSettings({ sessionCount: 6 }));
  const { result } = renderHook(useAskForRating, withStore(store));
  return { store, ask: () => act(() => result.current.askForRating()), rating: result.current };
}

test('a user who declines is not asked again, but can still open the store page', async () => {
  const { store, ask, rating } = startWithRegular();
  await ask();
  act(() => pressAlertButton('No, thanks'));
  store.dispatch(updateAppSettings({ sessionCount: 6 }));
  await ask();
  expect(showPlatformAlert).toHaveBeenCalledTimes(1);
  await rating.openRateInStore();
  expect(openStorePage).toHaveBeenCalledTimes(1);
});

test('no fallback alert is shown when the native rating prompt fails', async () => {
  jest.mocked(askForReview).mockRejectedValueOnce(new Error('No store.'));
  const { store, ask } = startWithRegular();
  await ask();
  expect(showPlatformAlert).not.toHaveBeenCalled();
  expect(store.getState().appSettings.sessionCount).toBe(0);
});
