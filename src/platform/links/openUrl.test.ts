import { Linking } from 'react-native';

const { openUrl } = jest.requireActual<typeof import('./openUrl')>('./openUrl');

const open = jest.mocked(Linking.openURL);

test.each([
  ['a web page', 'https://example.com/news'],
  ['a mailto link', 'mailto:noor@example.com'],
  ['a deep link into the app', 'zelvanto://app.zelvanto.example/lists/create'],
])('opens %s', async (_, url) => {
  await openUrl(url);
  expect(open).toHaveBeenCalledWith(url);
});

test.each([
  ['could trigger an action in another app', 'intent://pay#Intent;scheme=bank;end'],
  ['runs a script', 'javascript:alert(1)//https://example.com'],
])('rejects a URL that %s', async (_, url) => {
  await expect(openUrl(url)).rejects.toThrow();
  expect(open).not.toHaveBeenCalled();
});
