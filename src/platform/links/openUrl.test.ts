import { Linking } from 'react-native';

const { openUrl } = jest.requireActual<typeof import('./openUrl')>('./openUrl');

const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);

test.each([
  ['a page of the web', 'https://example.com/news'],
  ['a mail', 'mailto:noor@example.com'],
  ['a screen of the app', 'zelvanto://app.zelvanto.example/lists/create'],
])('the device opens %s', async (_, url) => {
  await openUrl(url);
  expect(open).toHaveBeenCalledWith(url);
});

test.each([
  ['could act in another app', 'intent://pay#Intent;scheme=bank;end'],
  ['is a script', 'javascript:alert(1)//https://example.com'],
])('nothing opens what %s', async (_, url) => {
  await expect(openUrl(url)).rejects.toThrow();
  expect(open).not.toHaveBeenCalled();
});
