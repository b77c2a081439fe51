import type * as Configuration from './configuration';

const LOCAL_SERVER = 'http://localhost:4000';
const mockOrigin = jest.fn(() => LOCAL_SERVER);
jest.mock('@/platform/device/appOrigin', () => ({ appOrigin: () => mockOrigin() }));

/** Loads the production configuration. Isolated, because its values are computed on import. */
function startOn(os: 'ios' | 'android' | 'web', languageCode = 'en', settings = {}) {
  let configuration: typeof Configuration | undefined;
  jest.isolateModules(() => {
    require('react-native').Platform.OS = os;
    require('@/platform/device/deviceLocale').deviceLocales.mockReturnValue([{ languageCode }]);
    const { buildConfiguration } = require('@/platform/device/buildConfiguration');
    Object.assign(buildConfiguration, { CRASH_REPORT_ENVIRONMENT: 'production' }, settings);
    configuration = require('./configuration');
  });
  return configuration as typeof Configuration;
}

test.each([
  ['nl', 'https://app.zelvanto.example', 'https://zelvanto.example'],
  ['en', 'https://app.international.zelvanto.example', 'https://international.zelvanto.example'],
])('the device language "%s" selects the web site URLs', (language, baseUrl, wpUrl) => {
  expect(startOn('ios', language)).toMatchObject({ baseUrl, wpUrl });
});

test.each([
  ['ios', 'https://app.zelvanto.example'],
  ['android', 'zelvanto://app.zelvanto.example'],
] as const)('the payment finish URL on %s is a deep link into the app', (os, url) => {
  expect(startOn(os, 'nl').basePaymentFinishUrl).toBe(url);
});

test.each([
  ['ios', 'zelvanto://app.zelvanto.example'],
  ['android', 'zelvanto://app.zelvanto.example'],
  ['web', LOCAL_SERVER],
] as const)("on %s, the local server's bank and PayPal pages return to %s", (os, url) => {
  expect(startOn(os, 'en', { WEB_URL_INTERNATIONAL: LOCAL_SERVER })).toMatchObject({
    basePaymentFinishUrl: url,
    bankFinishUrl: `${url}/financial_accounts/bank`,
    defaultOauthIntent: `${url}/account?screen=paypal`,
  });
});

test.each([
  ['nl', 'https://app.international.zelvanto.example'],
  ['en', 'https://app.zelvanto.example'],
])('a browser in the language "%s" returns to %s if it came from there', (language, site) => {
  mockOrigin.mockReturnValueOnce(site);
  expect(startOn('web', language)).toMatchObject({
    ownSiteUrl: site,
    basePaymentFinishUrl: site,
    bankFinishUrl: `${site}/financial_accounts/bank`,
    defaultOauthIntent: `${site}/account?screen=paypal`,
  });
});

test.each([
  ['android', 'com.orvendaleborg.zelvanto:id/login:form-submit'],
  ['ios', 'login:form-submit'],
  ['web', undefined],
] as const)('test ids on %s', (os, expected) => {
  const { tId } = startOn(os);
  expect(tId('login:form-submit')).toBe(expected);
  expect(tId('com.orvendaleborg.zelvanto:id/login:form-submit')).toBe(expected);
  expect(tId('')).toBeUndefined();
});

const versions = String.raw`Version/5\.6\.0 React/[\d.]+ ReactNative/\d+\.\d+\.\d+$`;

test.each([
  ['ios', String.raw`^Orvendaleborg/1234 \(iPhone; iOS 17\.2\) ${versions}`],
  [
    'android',
    String.raw`^Mozilla/5\.0 \(Linux; Android 14\) Chrome/120\.0 Orvendaleborg/1234 ${versions}`,
  ],
] as const)('the user agent on %s', async (os, expected) => {
  expect(await startOn(os).getUserAgent()).toMatch(new RegExp(expected));
});

test('browsers send their own user agent', async () => {
  expect(await startOn('web').getUserAgent()).toBeUndefined();
});
