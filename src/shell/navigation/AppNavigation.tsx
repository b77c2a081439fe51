import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { type ComponentType, type Ref, useImperativeHandle, useRef } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { useIsRightToLeft } from '@/platform/device/layoutDirection';
import { useEscapeKey } from '@/platform/input/useEscapeKey';
import { analytics } from '@/platform/services/analytics';
import { BottomSheetHost } from '@/platform/views/BottomSheet';
import { useAppSelector } from '@/state/hooks';
import { getAppNavigationTheme } from '@/ui/theme/navigationTheme';
import { useTheme } from '@/ui/theme/useTheme';
import { useErrorHandler } from '../errors/useErrorHandler';
import { createHeaderLeftIcon } from '../headers/headerButtons';
import { ComingSoonScreen } from '../routing/ComingSoonScreen';
import { navigationRef } from '../routing/navigationRef';
import { NavigationId } from '../routing/routes';
import type { AppParams } from '../routing/screenParams';
import { useStackLook } from '../routing/useStackLook';
import { InvitationLinkScreen } from './InvitationLinkScreen';
import { isSignedInSelector } from './isSignedInSelector';
import { getAppLinking } from './linking';
import { SignedOutNavigation } from './SignedOutNavigation';
import { cards, modals, type Screens } from './screens';
import { TabNavigation } from './TabNavigation';
import { useFreshCategories } from './useFreshCategories';
import { useReopenedScreens } from './useReopenedScreens';
import { useRestoredUser } from './useRestoredUser';
import { useSessionCount } from './useSessionCount';

const Stack = createNativeStackNavigator<AppParams, typeof NavigationId.App>();

export type ErrorHandler = { onError: (error: Error) => unknown };

/** The root of all screens. Failed requests that no screen handles come in through its `ref`. */
export function AppNavigation({ ref }: { ref: Ref<ErrorHandler> }) {
  const theme = useTheme();
  const { screenOptions, screenLayout } = useStackLook();
  const isRightToLeft = useIsRightToLeft();
  const isSignedIn = useAppSelector(isSignedInSelector);
  // Whoever signs in or out starts anew: what was registered under another key leaves the stack.
  const account = isSignedIn ? 'signed-in' : 'signed-out';

  const { onError } = useErrorHandler();
  useImperativeHandle(ref, () => ({ onError }));
  useRestoredUser(isSignedIn);
  useSessionCount();
  useFreshCategories();
  useEscapeKey(leaveModal);
  const screenViews = useScreenViews();

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={getAppNavigationTheme(theme)}
      direction={isRightToLeft ? 'rtl' : 'ltr'}
      linking={getAppLinking(isSignedIn)}
      initialState={useReopenedScreens(isSignedIn)}
      documentTitle={documentTitle}
      {...screenViews}
    >
      <BottomSheetHost>
        <Stack.Navigator id={NavigationId.App} screenOptions={screenOptions}>
          {isSignedIn ? (
            <Stack.Screen name="SignedIn" component={TabNavigation} options={WITHOUT_HEADER} />
          ) : (
            <Stack.Screen
              name="SignedOut"
              component={SignedOutNavigation}
              options={WITHOUT_HEADER}
            />
          )}
          <Stack.Group navigationKey={account} screenLayout={screenLayout}>
            <Stack.Screen
              name="InvitationList"
              component={InvitationLinkScreen}
              options={PASSING}
            />
            <Stack.Screen
              name="InvitationEmail"
              component={InvitationLinkScreen}
              options={PASSING}
            />
            {useScreens(cards)}
          </Stack.Group>
          <Stack.Group
            navigationKey={account}
            screenLayout={screenLayout}
            screenOptions={({ navigation }) => ({
              presentation: 'modal',
              headerLeft: createHeaderLeftIcon('close', { onPress: () => navigation.goBack() }),
            })}
          >
            {useScreens(modals)}
          </Stack.Group>
        </Stack.Navigator>
      </BottomSheetHost>
    </NavigationContainer>
  );
}

const WITHOUT_HEADER = { headerShown: false };
const PASSING = { animation: 'none', gestureEnabled: false } as const;

function useScreens(screens: Screens) {
  const { t } = useTranslation();
  return Object.entries(screens).map(([name, { title, screen = ComingSoonScreen, options }]) => (
    <Stack.Screen
      key={name}
      name={name as keyof AppParams}
      component={screen as ComponentType}
      options={(props) => ({
        title: title ? t(title) : '',
        ...options?.({ ...props, t } as never),
      })}
    />
  ));
}

/** Reports a screen when another one has come to the front. */
function useScreenViews() {
  const last = useRef('');
  const current = () => navigationRef.getCurrentRoute()?.name ?? '';
  return {
    onReady: () => {
      last.current = current();
    },
    onStateChange: () => {
      const name = current();
      if (name !== last.current) analytics.logScreenView({ screen_name: name, screen_class: name });
      last.current = name;
    },
  };
}

function leaveModal() {
  const covering = navigationRef.getRootState()?.routes.at(-1)?.name ?? '';
  if (Object.hasOwn(modals, covering)) navigationRef.goBack();
}

const documentTitle = {
  formatter: (options?: { title?: string }) =>
    options?.title ? `${options.title} · Zelvanto` : 'Zelvanto',
};
