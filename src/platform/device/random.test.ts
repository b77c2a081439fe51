jest.mock('expo-crypto', () => ({ getRandomValues: (bytes: Uint8Array) => bytes.fill(10) }));
const { uuid } = jest.requireActual<typeof import('./random')>('./random');

test('an id is a version 4 UUID', () => {
  expect(uuid()).toBe('0a0a0a0a-0a0a-4a0a-8a0a-0a0a0a0a0a0a');
});
