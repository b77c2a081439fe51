import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { UserState } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { createHeaderLeftIcon } from '@/ui/HeaderIcon';
import { getAppNavigationTheme } from '@/ui/theme/navigationTheme';
import { useTheme } from '@/ui/theme/useTheme';
import { navigationRef } from '../navigationRef';
import { NavigationId } from '../routes';
import type { AppParams } from '../screenParams';
import { useStackLook } from '../useStackLook';
import { ComingSoonScreen } from './ComingSoonScreen';
import { SignedOutNavigation } from './SignedOutNavigation';
import { cards, modals, type Screens } from './screens';
import { TabNavigation } from './TabNavigation';

const Stack = createNativeStackNavigator<AppParams, typeof NavigationId.App>();

/** The root of all screens. */
export function AppNavigation() {
  const theme = useTheme();
  const look = useStackLook();
  const isSignedIn = useAppSelector(
    ({ user }) => user.state === UserState.New || user.state === UserState.Confirmed,
  );
  // Whoever signs in or out starts anew: screens with another key leave the stack.
  const account = isSignedIn ? 'signed-in' : 'signed-out';

  return (
    <NavigationContainer ref={navigationRef} theme={getAppNavigationTheme(theme)}>
      <Stack.Navigator id={NavigationId.App} {...look}>
        <Stack.Group screenOptions={{ headerShown: false }}>
          {isSignedIn ? (
            <Stack.Screen name="SignedIn" component={TabNavigation} />
          ) : (
            <Stack.Screen name="SignedOut" component={SignedOutNavigation} />
          )}
        </Stack.Group>
        <Stack.Group navigationKey={account}>{useScreens(cards)}</Stack.Group>
        <Stack.Group
          navigationKey={account}
          screenOptions={({ navigation }) => ({
            presentation: 'modal',
            headerLeft: createHeaderLeftIcon('close', { onPress: () => navigation.goBack() }),
          })}
        >
          {useScreens(modals)}
        </Stack.Group>
      </Stack.Navigator>
    </NavigationContainer>
  );
}

function useScreens(screens: Screens) {
  const { t } = useTranslation();
  return Object.entries(screens).map(([name, { title, screen = ComingSoonScreen, options }]) => (
    <Stack.Screen
      key={name}
      name={name as keyof AppParams}
      component={screen as ComponentType}
      options={(props) => ({ title: title && t(title), ...options?.({ ...props, t } as never) })}
    />
  ));
}
