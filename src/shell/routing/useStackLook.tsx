import { useIsFocused } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { type ReactNode, Suspense, useEffect } from 'react';
import { KeyboardPlace } from '@/platform/input/KeyboardPlace';
import { hideSplash } from '@/platform/lifecycle/splash';
import { Loader } from '@/ui/Loader';
import { useTheme } from '@/ui/theme/useTheme';
import { createHeaderLeftIcon } from '../headers/headerButtons';
import { HeaderTitle } from '../headers/headerTitles';

type StackNavigation = { goBack: () => void };

/** What all stacks have in common: `<Stack.Navigator {...useStackLook()}>`. */
export function useStackLook() {
  const { colors } = useTheme();
  const screenOptions = ({ navigation }: { navigation: StackNavigation }) =>
    ({
      title: '',
      headerTitle: ({ children }) => <HeaderTitle>{children}</HeaderTitle>,
      headerTitleAlign: 'center',
      headerTintColor: colors.label.primary.foreground,
      headerBackButtonDisplayMode: 'minimal',
      headerLeft: createHeaderLeftIcon('arrowLeft', { onPress: () => navigation.goBack() }),
    }) satisfies NativeStackNavigationOptions;
  return { screenOptions, screenLayout };
}

type LayoutProps = { options: { title?: string }; children: ReactNode };

/** Waits for the code of a screen, and gives it the keyboard's focus when it comes to the front. */
export const screenLayout = (props: LayoutProps) => <ScreenFrame {...props} />;

function ScreenFrame({ options: { title }, children }: LayoutProps) {
  return (
    <KeyboardPlace title={title} isShown={useIsFocused()}>
      <Suspense fallback={<Loader />}>
        {children}
        <SplashEnd />
      </Suspense>
    </KeyboardPlace>
  );
}

/** Beside a screen that is still being loaded, this too waits. */
function SplashEnd() {
  useEffect(() => {
    hideSplash();
  }, []);
  return null;
}
