// Mocks the configuration before importing, because the module builds its client while loading and
// reads the client id then.
test('a build without an OAuth client id starts, and has no token', async () => {
  jest.resetModules();
  jest.doMock('./configuration', () => ({
    ...jest.requireActual('./configuration'),
    OAUTH_CLIENT_ID: '',
  }));
  const { apiClient } = await import('./apiClient');
  expect(apiClient.isAuthAvailable).toBe(false);
  expect(await apiClient.hasToken()).toBe(false);
});
