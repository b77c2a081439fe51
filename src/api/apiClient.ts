import { deviceLocales } from '@/platform/device/deviceLocale';
import { ErrorLogger } from '@/platform/services/crashReports';
import { Api } from './client';
import { API_URL, getUserAgent, OAUTH_CLIENT_ID, OAUTH_SITE } from './configuration';
import { TokenStorage } from './tokenStorage';

export const apiClient = Api.create(
  API_URL,
  deviceLocales()[0]?.languageTag ?? 'en-US',
  undefined,
  OAUTH_CLIENT_ID,
  OAUTH_SITE,
  TokenStorage,
);

// Phones tell their user agent only after a moment, long before the stored state is read back and
// the first request is made.
getUserAgent().then((userAgent) => {
  apiClient.userAgent = userAgent;
});

apiClient.auth.onError = (error) => {
  try {
    ErrorLogger.captureException(error);
  } catch {
    // A report that can't be made must not fail the request.
  }
};
