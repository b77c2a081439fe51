import { OAuthCancelledError } from '@/platform/services/identityProviders';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { NetworkError, NotFoundError, OAuthError, ZelvantoError } from './errors';
import { reportUnexpected } from './reportUnexpected';

test.each([
  ['a 404', new NotFoundError({ status: 404, url: '/lists/1' }), false],
  ['a validation error', new ZelvantoError(422, 'Too long'), false],
  ['a lost connection', new NetworkError(new TypeError('Failed to fetch'), '/lists', {}), false],
  ['a rejected token', new OAuthError(400, 'invalid_grant'), false],
  ['an abort', new DOMException('Aborted', 'AbortError'), false],
  ['a closed sign-in dialog', new OAuthCancelledError(), false],
  ['a TypeError', new TypeError('list is undefined'), true],
  ['a rejection without a reason', undefined, true],
])('%s', (_, error, isReported) => {
  const reported = watchCrashReports();
  reportUnexpected(error);
  expect(reported()).toStrictEqual(isReported ? [error] : []);
});

test('an error that reaches two catches is reported once', () => {
  const reported = watchCrashReports();
  const error = new TypeError('list is undefined');
  reportUnexpected(error);
  reportUnexpected(error);
  expect(reported()).toEqual([error]);
});
