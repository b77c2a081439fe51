import { makeUser } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { apiClient } from '@/api/apiClient';
import { SignedOutError } from '@/api/errors';
import type { User } from '@/api/records/users';
import { startApp } from '@/testing/startApp';
import { isOnboardingDue, takeLinkThunk, validIntentUrl } from './triggerThunks';

const NOW = 2_000_000_000;

test.each([
  [3599, '/financial_accounts'],
  [3600, undefined],
])('an intent URL that is %d seconds old', (age, url) => {
  const user = makeUser({ intent_url: '/financial_accounts', intent_url_updated_at: NOW - age });
  expect(validIntentUrl(user, NOW * 1000)).toBe(url);
});

describe('forgetting the intent URL on the server', () => {
  const intent_url = '/en/lists/link';
  async function take(fault: Fault) {
    const user = makeUser({ intent_url, intent_url_updated_at: Date.now() / 1000 });
    const { server, store } = await startApp({ user });
    server.faults.push(fault);
    return store.dispatch(takeLinkThunk());
  }

  test.each<[string, Fault]>([
    ['whose response is lost', { drop: 'answer' }],
    ['that never arrives', { drop: 'request' }],
    ['while the server is down', { status: 503 }],
  ])('with a request %s does not keep the user from following it', async (_, fault) => {
    expect(await take(fault)).toBe(intent_url);
  });

  test('during a sign-out gives the next user no link', async () => {
    const link = take({ delayMs: 200 });
    setTimeout(() => apiClient.endSignIn(), 100);
    await expect(link).rejects.toThrow(SignedOutError);
  });
});

test.each<[string, Partial<User>, boolean]>([
  ['twice', {}, true],
  ['three times', { payment_onboarding_times_viewed: 3 }, false],
  ['a day ago', { payment_onboarding_last_shown_at: NOW - 86_400 }, true],
  ['less than a day ago', { payment_onboarding_last_shown_at: NOW - 86_399 }, false],
  ['twice, but has terms to accept', { terms_accepted: false }, false],
])('the payment onboarding of a user who saw it %s', (_, fields, isDue) => {
  const user = makeUser({ payment_onboarding_times_viewed: 2, ...fields });
  expect(isOnboardingDue(user, NOW * 1000)).toBe(isDue);
});
