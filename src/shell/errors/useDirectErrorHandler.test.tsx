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

const handle = (error: unknown, options?: DirectErrorHandlerOptions) =>
  renderHook(() => useDirectErrorHandler(options), withErrorServices).result.current.handleError(
    error,
  );

const answer = (status: number) => ({ status, url: 'https://server/api/lists' });

const FALLBACK =
  'Something went wrong. Please try again later or contact support if the problem persists.';

test.each([
  ['a lost record', new NotFoundError(answer(404)), 'The requested resource was not found'],
  ['a refusal', new UnauthorizedError(answer(403)), /^You no longer have access/],
  ['an unreachable server', new ApiError(answer(503)), /^Zelvanto seems to be unavailable/],
  ['an answer that never came', new ApiError(answer(0)), /^Zelvanto seems to be unavailable/],
  ['a failing server', new ApiError(answer(500)), FALLBACK],
  ['no connection', new NetworkError(new Error(), '', {}), /^A network error occurred/],
  ['a mistake of the app', new TypeError(), FALLBACK],
  [
    'a sentence of the server',
    new ZelvantoError(422, 'Too late: 1.5 days.'),
    'Too late: 1.5 days.',
  ],
  ['a key', new ZelvantoError(422, 'errors.password_length'), /^Password should have/],
  ['the end of a key', new ZelvantoError(422, 'not_in_contacts'), 'Contact not found.'],
  ['the name of a property', new ZelvantoError(422, 'constructor'), 'constructor'],
  ['no reason', new ZelvantoError(422, ''), FALLBACK],
])('%s', async (_, error, text) => {
  await handle(error);
  expect(errorServices.showNotification.mock.calls).toEqual([
    [typeof text === 'string' ? text : expect.stringMatching(text)],
  ]);
});

test('a screen decides what is said and where', async () => {
  await handle(new NotFoundError(answer(404)), {
    style: 'alert',
    error_translations: { not_found: 'toasts.payments.404' },
  });
  await handle(new ZelvantoError(422, 'blocked'), {
    zelvantoErrorFunc: ({ message }, { presentErrorFunc }) => presentErrorFunc(`It is ${message}.`),
  });
  expect(errorServices.showAlert).toHaveBeenCalledWith('The resource you requested does not exist');
  expect(errorServices.showNotification).toHaveBeenCalledWith('It is blocked.');
});

test('whoever has no token left is signed out without a word', async () => {
  await TokenStorage.resetToken();
  await handle(new UnauthenticatedError(answer(401)));
  expect(errorServices.logout).toHaveBeenCalledTimes(1);
  expect(errorServices.showNotification).not.toHaveBeenCalled();
});
