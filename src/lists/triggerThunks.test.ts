import { makeUser } from '@server/store/records';
import type { User } from '@/api/records/users';
import { isOnboardingDue, validIntentUrl } from './triggerThunks';

const NOW = 2_000_000_000;

test.each([
  [3599, '/financial_accounts'],
  [3600, undefined],
])('an intent URL that is %d seconds old', (age, url) => {
  const user = makeUser({ intent_url: '/financial_accounts', intent_url_updated_at: NOW - age });
  expect(validIntentUrl(user, NOW * 1000)).toBe(url);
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
