import { memoizeThrottle } from './memoizeThrottle';

test('calls with equal arguments share a cached result until the time window ends', () => {
  jest.useFakeTimers();
  const fetchProfile = jest.fn((id: string, methods: string[]) => ({ id, methods }));
  const getProfile = memoizeThrottle(fetchProfile, 2000);

  const first = getProfile('ana', ['none']);
  jest.advanceTimersByTime(500);
  expect(getProfile('ana', ['none'])).toBe(first);
  expect(getProfile('ana', ['paypal'])).not.toBe(first);
  expect(getProfile('ben', ['none'])).not.toBe(first);

  jest.advanceTimersByTime(1500);
  expect(getProfile('ana', ['none'])).not.toBe(first);
  expect(fetchProfile).toHaveBeenCalledTimes(4);
});
