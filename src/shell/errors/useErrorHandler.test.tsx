/*
 * Checks the toast, the navigation and the sign-out that `onError` causes, and how it thins out
 * bursts. Navigation is stubbed and timers are faked, so each effect is read from recorded calls
 * and the debounce window moves only when a test advances it.
 */
import { act, renderHook } from '@testing-library/react-native';
import {
  ApiError,
  NetworkError,
  NotFoundError,
  NotModifiedError,
  UnauthenticatedError,
  UnauthorizedError,
  ZelvantoError,
} from '@/api/errors';
import { TokenStorage } from '@/api/tokenStorage';
import { errorServices, withErrorServices } from '@/testing/errorServices';
import { navigationRef } from '../routing/navigationRef';
import { useErrorHandler } from './useErrorHandler';

let popToTop: jest.SpyInstance;

beforeEach(() => {
  // `setImmediate` stays real and so runs without the clock being advanced.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  // The root state's key is what the expected `POP_TO_TOP` action carries as its `target`, meaning
  // that the whole root stack is left.
  jest.spyOn(navigationRef, 'getRootState').mockReturnValue({ key: 'root' } as never);
  popToTop = jest.spyOn(navigationRef, 'dispatch').mockReturnValue(undefined);
});
afterEach(() => jest.useRealTimers());

/**
 * The path matters because the handler decides by the URL whether a 403 or 404 concerns a list.
 */
const answer = (status: number, path = '') => ({ status, url: `https://server/api${path}` });

const LIST_GONE = 'The list resource you requested does not exist';
const NO_ACCESS =
  'You no longer have access to this list resource, please ask the owner to send an invite';
const FAILED =
  'Oops… Something went wrong. Please try again later. If the problem persists, please contact support.';

// A `null` text means that no toast is expected. `/expenses/1` counts as a list resource, so its
// 404 shows a toast and leaves, while `/payments/1` does neither. A plain 422 is silent because it
// is below 500 and carries no server message.
test.each<[string, Error, string | null, 'leaves' | 'stays']>([
  ['404 for a list', new NotFoundError(answer(404, '/lists/1/members')), LIST_GONE, 'leaves'],
  ['404 for an expense', new NotFoundError(answer(404, '/expenses/1')), LIST_GONE, 'leaves'],
  ['404 for a payment', new NotFoundError(answer(404, '/payments/1')), null, 'stays'],
  [
    '403 for a list resource',
    new UnauthorizedError(answer(403, '/settles/1')),
    NO_ACCESS,
    'leaves',
  ],
  ['403 for another resource', new UnauthorizedError(answer(403, '/payments/1')), null, 'stays'],
  [
    'a server error message',
    new ZelvantoError(422, 'Settle first: 3 left.'),
    'Settle first: 3 left.',
    'stays',
  ],
  ['503 unavailable', new ApiError(answer(503)), "Can't establish connection.", 'stays'],
  ['500 server error', new ApiError(answer(500)), FAILED, 'stays'],
  ['422 without a message', new ApiError(answer(422)), null, 'stays'],
  ['304 not modified', new NotModifiedError(answer(304, '/lists/1')), null, 'stays'],
  ['a network error', new NetworkError(new Error(), 'https://server', {}), null, 'stays'],
])('the toast and navigation after %s', async (_, error, text, screen) => {
  const { result } = renderHook(useErrorHandler, withErrorServices);
  await act(async () => result.current.onError(error));
  expect(errorServices.showNotification.mock.calls).toEqual(text === null ? [] : [[text]]);
  const leavingAll = expect.objectContaining({ type: 'POP_TO_TOP', target: 'root' });
  expect(popToTop.mock.calls).toEqual(screen === 'leaves' ? [[leavingAll]] : []);
});

test('a burst of errors shows the first immediately and the last when it ends', async () => {
  const { result } = renderHook(useErrorHandler, withErrorServices);
  // The errors arrive at 0, 150 and 300 ms, and the clock then stands at 450. The first shows at
  // once. The last is due 500 ms after its own arrival, at 800, which is why 349 ms more shows
  // nothing and one further millisecond does.
  for (const status of [500, 500, 503]) {
    result.current.onError(new ApiError(answer(status)));
    jest.advanceTimersByTime(150);
  }
  // Debouncing is separate for each error name, so this one is the first of its own burst and
  // shows immediately.
  result.current.onError(new ZelvantoError(422, 'Another kind shows too.'));
  const shown = errorServices.showNotification.mock.calls;
  expect(shown).toEqual([[FAILED], ['Another kind shows too.']]);

  jest.advanceTimersByTime(349);
  expect(shown).toHaveLength(2);
  jest.advanceTimersByTime(1);
  expect(shown.slice(2)).toEqual([["Can't establish connection."]]);
  // A burst of one has no trailing call, so the other kind is not shown a second time.
  jest.advanceTimersByTime(5000);
  expect(shown).toHaveLength(3);
});

test('a 401 signs out only when no token is stored', async () => {
  const { result } = renderHook(useErrorHandler, withErrorServices);
  const refused = new UnauthenticatedError(answer(401, '/lists'));
  const token = { access_token: 'a', refresh_token: 'r', expires_in: 60, created_at: 0 };
  await TokenStorage.storeTokenResponse(token);
  await act(async () => result.current.onError(refused));
  expect(errorServices.logout).not.toHaveBeenCalled();

  // Ends the window of the first 401. Otherwise the second would be held back as part of the same
  // burst and `logout` would not be called yet.
  jest.advanceTimersByTime(500);
  await TokenStorage.resetToken();
  await act(async () => result.current.onError(refused));
  expect(errorServices.logout).toHaveBeenCalledTimes(1);
});
