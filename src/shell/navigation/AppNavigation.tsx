import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { useIsRightToLeft } from '@/platform/device/layoutDirection';
import { analytics } from '@/platform/services/analytics';
import { BottomSheetHost } from '@/platform/views/BottomSheet';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { keepPath } from '@/state/slices/listInvite';
import { useFreshCategories } from '@/transactions/useFreshCategories';
import { getAppNavigationTheme } from '@/ui/theme/navigationTheme';
import { useTheme } from '@/ui/theme/useTheme';
import { useErrorHandler } from '../errors/useErrorHandler';
import { navigationRef } from '../routing/navigationRef';
import { NavigationId } from '../routing/routes';
import type { AppParams } from '../routing/screenParams';
import { renderScreens, withCloseIcon } from '../routing/screenTable';
import { useStackLook } from '../routing/useStackLook';
import { useNotificationToast } from '../toasts/useNotificationToast';
import { isSignedInSelector } from './isSignedInSelector';
import { getAppLinking, pathAfterSignIn } from './linking';
import { SignedOutNavigation } from './SignedOutNavigation';
import { cards, modals, withoutHeader } from './screens';
import { TabNavigation } from './TabNavigation';
import { TermsFirst } from './TermsFirst';
import { useReopenedScreens } from './useReopenedScreens';
import { useSessionCount } from './useSessionCount';

const Stack = createNativeStackNavigator<AppParams, typeof NavigationId.App>();

export type ErrorHandler = { onError: (error: Error) => unknown };

/** The navigation container and root stack. Its `ref` exposes the global request error handler. */
export function AppNavigation({ ref }: { ref: Ref<ErrorHandler> }) {
  const { t } = useTranslation();
  const theme = useTheme();
  const { screenOptions, screenLayout } = useStackLook();
  const isRightToLeft = useIsRightToLeft();
  const isSignedIn = useAppSelector(isSignedInSelector);
  // Changing a `navigationKey` closes its screens: signing in or out resets the stack.
  const account = isSignedIn ? 'signed-in' : 'signed-out';

  const dispatch = useAppDispatch();
  function keepForSignIn(link: string) {
    const path = pathAfterSignIn(link);
    // Browsers read the first link while this renders, when the store must not change.
    if (path) queueMicrotask(() => dispatch(keepPath(path)));
  }

  const { onError } = useErrorHandler();
  useImperativeHandle(ref, () => ({ onError }));
  useSessionCount();
  useFreshCategories();
  const { hideOldToast } = useNotificationToast();
  const screenEvents = useScreenEvents(hideOldToast);

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={getAppNavigationTheme(theme)}
      direction={isRightToLeft ? 'rtl' : 'ltr'}
      linking={getAppLinking(isSignedIn, keepForSignIn)}
      initialState={useReopenedScreens(isSignedIn)}
      documentTitle={documentTitle}
      {...screenEvents}
    >
      <BottomSheetHost>
        <Stack.Navigator
          id={NavigationId.App}
          screenOptions={screenOptions}
          layout={(props) => <TermsFirst {...props} />}
        >
          {isSignedIn ? (
            <Stack.Screen name="SignedIn" component={TabNavigation} options={withoutHeader} />
          ) : (
            <Stack.Screen
              name="SignedOut"
              component={SignedOutNavigation}
              options={withoutHeader}
            />
          )}
          <Stack.Group navigationKey={account} screenLayout={screenLayout}>
            {renderScreens(Stack.Screen, cards, t)}
          </Stack.Group>
          <Stack.Group
            navigationKey={account}
            screenLayout={screenLayout}
            screenOptions={(props) => ({ presentation: 'modal', ...withCloseIcon(props) })}
          >
            {renderScreens(Stack.Screen, modals, t)}
          </Stack.Group>
        </Stack.Navigator>
      </BottomSheetHost>
    </NavigationContainer>
  );
}

/** Logs an analytics screen view and calls `onChange` whenever another screen comes to the front. */
function useScreenEvents(onChange: () => void) {
  const last = useRef({ name: '', key: '' });
  const current = () => ({ name: '', key: '', ...navigationRef.getCurrentRoute() });
  return {
    onReady: () => {
      last.current = current();
    },
    onStateChange: () => {
      const before = last.current;
      last.current = current();
      const { name, key } = last.current;
      if (name !== before.name) {
        analytics.logScreenView({ screen_name: name, screen_class: name });
      }
      if (key !== before.key) onChange();
    },
  };
}

const documentTitle = {
  formatter: (options?: { title?: string }) =>
    options?.title ? `${options.title} · Zelvanto` : 'Zelvanto',
};
