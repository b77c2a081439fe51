import Constants from 'expo-constants';
import { Platform } from 'react-native';

export type BuildConfiguration = Record<
  | 'API_URL'
  | 'OAUTH_SITE'
  | 'CLIENT_ID_IOS'
  | 'CLIENT_ID_ANDROID'
  | 'APP_SCHEME'
  | 'APP_GROUP_ID'
  | 'DOMAIN'
  | 'DOMAIN_INTERNATIONAL'
  | 'WEB_URL'
  | 'WEB_URL_INTERNATIONAL'
  | 'PAYPAL_URL'
  | 'GOOGLE_CLIENT_ID'
  | 'CRASH_REPORT_ENVIRONMENT',
  string
>;

// The server that delivered the app. Phones know it only in development.
const origin =
  Platform.OS === 'web' ? window.location.origin : `http://${Constants.expoConfig?.hostUri}`;

const resolve = (value: string) =>
  value.startsWith('/') ? origin + value.replace(/\/$/, '') : value;

export const buildConfiguration = Object.fromEntries(
  Object.entries<string>(Constants.expoConfig?.extra?.build).map(([key, value]) => [
    key,
    resolve(value),
  ]),
) as BuildConfiguration;
