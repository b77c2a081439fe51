import { createOnce } from './createOnce';

afterEach(() => jest.useRealTimers());

test('a look-up that stalls holds a press up for 5 seconds at most', async () => {
  jest.useFakeTimers();
  const created = createOnce()('Taxi', {
    getExisting: async () => [],
    findCreated: () => new Promise(() => {}),
    create: async () => 'id',
    discard: async () => {},
  });
  await jest.advanceTimersByTimeAsync(5000);
  expect(await created).toBe('id');
});
