import { version as reactVersion } from 'react';
import { Platform } from 'react-native';
import { appOrigin } from '@/platform/device/appOrigin';
import { buildConfiguration } from '@/platform/device/buildConfiguration';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { deviceLocales } from '@/platform/device/deviceLocale';
import { localPage } from '@/platform/links/localPage';

const { DOMAIN, DOMAIN_INTERNATIONAL, WEB_URL, WEB_URL_INTERNATIONAL } = buildConfiguration;

export const { API_URL, OAUTH_SITE, APP_SCHEME, APP_GROUP_ID } = buildConfiguration;

export const ios = Platform.OS === 'ios';
export const android = Platform.OS === 'android';

export const OAUTH_CLIENT_ID = ios
  ? buildConfiguration.CLIENT_ID_IOS
  : buildConfiguration.CLIENT_ID_ANDROID;
const APP_IDENTIFIER = deviceInfo.bundleId;

export const supportedDeeplinkDomains = [DOMAIN, DOMAIN_INTERNATIONAL];
export const supportedDeeplinkProtocols = ['https', APP_SCHEME];
export const supportedDeeplinkSubDomains = ['links', 'app'];

// The web site URLs depend on the device's language, not on the app's language setting.
const isDutch = deviceLocales()[0]?.languageCode === 'nl';

/** The web app's address in links that other people open. */
export const baseUrl = isDutch ? WEB_URL : WEB_URL_INTERNATIONAL;
/** Its address for this user, who may be signed in only on the site that the browser has open. */
export const ownSiteUrl = ios || android ? baseUrl : appOrigin();
/** The web site with the help, terms of use and privacy policy. */
export const wpUrl = localPage('/web-site') ?? `https://${isDutch ? DOMAIN : DOMAIN_INTERNATIONAL}`;
export const translationsUrl = `${wpUrl}/translations`;
export const supportEmail = `support@${DOMAIN_INTERNATIONAL}`;

// On a phone, the local server's address would open the browser build instead of the app.
const returnUrl =
  (ios || android) && !baseUrl.startsWith('https://')
    ? `${APP_SCHEME}://app.${DOMAIN}`
    : ownSiteUrl;

export const bankFinishUrl = `${returnUrl}/financial_accounts/bank`;
export const defaultOauthIntent = `${returnUrl}/account?screen=paypal`;
/** On Android, the redirect after a payment opens the app only with the app's own URL scheme. */
export const basePaymentFinishUrl = android
  ? returnUrl.replace('https://', `${APP_SCHEME}://`)
  : returnUrl;
export const payPalPermissionUrl = `${buildConfiguration.PAYPAL_URL}/myaccount/settings/permissions`;

/** The `testID` in the format that the platform's UI test tools expect. */
export function tId(id: string) {
  const prefix = `${APP_IDENTIFIER}:id/`;
  const plainId = id.startsWith(prefix) ? id.slice(prefix.length) : id;
  if (!plainId) return undefined;
  if (android) return prefix + plainId;
  return ios ? plainId : undefined;
}

/** Undefined in the browser, where a page can't change the User-Agent header. */
export async function getUserAgent() {
  if (!ios && !android) return undefined;

  const { appVersion, buildNumber, systemVersion } = deviceInfo;
  const { major, minor, patch } = Platform.constants.reactNativeVersion;
  const app = `Orvendaleborg/${buildNumber}`;
  const versions = `Version/${appVersion} React/${reactVersion} ReactNative/${major}.${minor}.${patch}`;
  if (ios) return `${app} (iPhone; iOS ${systemVersion}) ${versions}`;

  const system = (await deviceInfo.getWebUserAgent()).replace(/ ?version\/[\d.]+/gi, '');
  return `${system} ${app} ${versions}`;
}

// Unused. `platform/` reads these two from the build configuration itself.
export const googleClientId = buildConfiguration.GOOGLE_CLIENT_ID;
export const crashReportEnvironment = buildConfiguration.CRASH_REPORT_ENVIRONMENT || 'development';
