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

// On phones the user agent is read asynchronously. It resolves long before the persisted state is
// restored and the first request is sent.
getUserAgent().then((userAgent) => {
  apiClient.userAgent = userAgent;
});

if (apiClient.isAuthAvailable) {
  apiClient.auth.onError = (error) => {
    try {
      ErrorLogger.captureException(error);
    } catch {
      // A failing crash reporter must not fail the request.
    }
  };
}

// Until it has reloaded, this tab has one user's data and possibly another user's token.
TokenStorage.onSignInElsewhere = () => apiClient.close();
