import { fireEvent, screen } from '@testing-library/react-native';
import { openUrl } from '@/platform/links/openUrl';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

test('a mail to support starts with the details of the device', async () => {
  await openApp();
  navigationRef.navigate('GeneralInfo');
  fireEvent.press(await screen.findByRole('button', { name: 'Mail support' }));

  const mail = new URL(jest.mocked(openUrl).mock.lastCall?.[0] ?? '');
  expect(mail.protocol).toBe('mailto:');
  expect(mail.searchParams.get('body')).toBe(
    'Platform: ios (17.2)\nVersion: 5.6.0\nBuild: 1234\nModel: Test phone',
  );
});
