import { memoizeThrottle } from './memoizeThrottle';

test('calls with equal arguments share a cached result until the time window ends', () => {
  jest.useFakeTimers();
  const fetchProfile = jest.fn(async (id: string, methods: string[]) => ({ id, methods }));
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

test('a retry right after a failure runs the operation again', async () => {
  const fetchProfile = jest.fn(async () => 'Ana').mockRejectedValueOnce(new Error('offline'));
  const getProfile = memoizeThrottle(fetchProfile, 2000);

  await expect(getProfile()).rejects.toThrow('offline');
  await expect(getProfile()).resolves.toBe('Ana');
});
