import { useRef } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { ApiProvider } from '@/api/ApiProvider';
import { apiClient } from '@/api/apiClient';
import { Language } from '@/localisation/Language';
import { LanguageProvider } from '@/localisation/LanguageProvider';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { KeyboardProvider } from '@/platform/input/KeyboardFrame';
import { crashlytics } from '@/platform/services/crashReports';
import { AlertDialog } from '@/ui/dialogs/AlertDialog';
import { ThemeProvider } from '@/ui/theme/ThemeProvider';
import { ErrorBoundary } from '../errors/ErrorBoundary';
import { AppNavigation, type ErrorHandler } from '../navigation/AppNavigation';
import { FirebaseProvider } from '../push/FirebaseProvider';
import { NotificationToast } from '../toasts/NotificationToast';
import { NotificationToastProvider } from '../toasts/NotificationToastProvider';
import { DirectErrorHandlerProvider } from './DirectErrorHandlerProvider';
import { useDropCache } from './useDropCache';

/** The app-wide providers around the navigation. Each one may use the providers outside it. */
export function ZelvantoApp() {
  const locale = useAppLanguage();
  const errorHandler = useRef<ErrorHandler>(null);
  const dropCache = useDropCache();

  return (
    <ThemeProvider>
      <LanguageProvider>
        <ApiProvider
          api={apiClient}
          locale={locale}
          onRequest={({ url, route, options: { method } }) =>
            crashlytics.setAttributes({
              request_url: url,
              request_route: route,
              request_method: method,
            })
          }
          onResponse={({ response: { url, status } }) =>
            crashlytics.setAttributes({ response_url: url, response_status: String(status) })
          }
          onError={({ error }) => errorHandler.current?.onError(error)}
        >
          <Language locale={locale}>
            <FirebaseProvider>
              <SafeAreaProvider initialMetrics={initialWindowMetrics}>
                <NotificationToastProvider>
                  <DirectErrorHandlerProvider>
                    <KeyboardProvider>
                      <ErrorBoundary beforeRetry={dropCache}>
                        <AppNavigation ref={errorHandler} />
                        <AlertDialog />
                        <NotificationToast />
                      </ErrorBoundary>
                    </KeyboardProvider>
                  </DirectErrorHandlerProvider>
                </NotificationToastProvider>
              </SafeAreaProvider>
            </FirebaseProvider>
          </Language>
        </ApiProvider>
      </LanguageProvider>
    </ThemeProvider>
  );
}
