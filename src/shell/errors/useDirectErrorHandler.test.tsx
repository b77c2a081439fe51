/*
 * Checks which text `handleError` shows for each class of error, how options change that, and when
 * it signs out. The services are mocks supplied by `withErrorServices`, so a toast, an alert or a
 * sign-out is seen as a recorded call.
 */
import { renderHook } from '@testing-library/react-native';
import {
  ApiError,
  NetworkError,
  NotFoundError,
  UnauthenticatedError,
  UnauthorizedError,
  ZelvantoError,
} from '@/api/errors';
import { TokenStorage } from '@/api/tokenStorage';
import { errorServices, withErrorServices } from '@/testing/errorServices';
import { type DirectErrorHandlerOptions, useDirectErrorHandler } from './useDirectErrorHandler';

/**
 * Mounts the hook anew for each error and returns the promise of `handleError`, which has to be
 * awaited before the mocks are checked.
 */
const handle = (error: unknown, options?: DirectErrorHandlerOptions) =>
  renderHook(() => useDirectErrorHandler(options), withErrorServices).result.current.handleError(
    error,
  );

const answer = (status: number) => ({ status, url: 'https://server/api/lists' });

const FALLBACK =
  'Something went wrong. Please try again later or contact support if the problem persists.';

// The server message rows cover the lookup order. `not_in_contacts` is no key by itself, so it is
// found as `errors.not_in_contacts`. `constructor` must come out unchanged, although looking it up
// in a plain object finds an inherited function.
test.each([
  ['404 not found', new NotFoundError(answer(404)), 'The requested resource was not found'],
  ['403 forbidden', new UnauthorizedError(answer(403)), /^You no longer have access/],
  ['503 unavailable', new ApiError(answer(503)), /^Zelvanto seems to be unavailable/],
  ['no response (status 0)', new ApiError(answer(0)), /^Zelvanto seems to be unavailable/],
  ['500 server error', new ApiError(answer(500)), FALLBACK],
  ['a network error', new NetworkError(new Error(), '', {}), /^A network error occurred/],
  ['a programming error', new TypeError(), FALLBACK],
  [
    'a server message in plain text',
    new ZelvantoError(422, 'Too late: 1.5 days.'),
    'Too late: 1.5 days.',
  ],
  [
    'a server message that is a text key',
    new ZelvantoError(422, 'errors.password_length'),
    /^Password should have/,
  ],
  [
    'a server message that is a text key without "errors."',
    new ZelvantoError(422, 'not_in_contacts'),
    'Contact not found.',
  ],
  [
    'a server message that is an Object.prototype property',
    new ZelvantoError(422, 'constructor'),
    'constructor',
  ],
  ['an empty server message', new ZelvantoError(422, ''), FALLBACK],
])('the toast for %s', async (_, error, text) => {
  await handle(error);
  expect(errorServices.showNotification.mock.calls).toEqual([
    [typeof text === 'string' ? text : expect.stringMatching(text)],
  ]);
});

test('options override the message and whether it is a toast or an alert', async () => {
  await handle(new NotFoundError(answer(404)), {
    style: 'alert',
    error_translations: { not_found: 'toasts.payments.404' },
  });
  // This call sets no style, so its text goes to the toast while the call before it goes to the
  // alert. `It is blocked.` matches no text key and is therefore shown as written.
  await handle(new ZelvantoError(422, 'blocked'), {
    zelvantoErrorFunc: ({ message }, { presentErrorFunc }) => presentErrorFunc(`It is ${message}.`),
  });
  expect(errorServices.showAlert).toHaveBeenCalledWith('The resource you requested does not exist');
  expect(errorServices.showNotification).toHaveBeenCalledWith('It is blocked.');
});

test('a 401 without a stored token signs out and shows no message', async () => {
  // Without a stored token the handler takes its sign-out branch.
  await TokenStorage.resetToken();
  await handle(new UnauthenticatedError(answer(401)));
  expect(errorServices.logout).toHaveBeenCalledTimes(1);
  expect(errorServices.showNotification).not.toHaveBeenCalled();
});
