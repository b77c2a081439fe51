import { useIsFocused } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { type ReactNode, Suspense, useEffect } from 'react';
import { KeyboardPlace } from '@/platform/input/KeyboardPlace';
import { useEscapeKey } from '@/platform/input/useEscapeKey';
import { hideSplash } from '@/platform/lifecycle/splash';
import { Loader } from '@/ui/Loader';
import { useTheme } from '@/ui/theme/useTheme';
import { createHeaderLeftIcon } from '../headers/headerButtons';
import { HeaderTitle } from '../headers/headerTitles';
import { navigationRef } from './navigationRef';

type StackNavigation = { goBack: () => void };

// Only the browser's header reads these. Without them a long title runs into the buttons.
const SHRINKING_TITLE = {
  headerLeftContainerStyle: { minWidth: 'auto' },
  headerRightContainerStyle: { minWidth: 'auto' },
  headerTitleContainerStyle: { flexShrink: 1, marginHorizontal: 12 },
};

/** The options shared by all stacks: `<Stack.Navigator {...useStackLook()}>`. */
export function useStackLook() {
  const { colors } = useTheme();
  const screenOptions = ({ navigation }: { navigation: StackNavigation }) =>
    ({
      ...SHRINKING_TITLE,
      title: '',
      headerTitle: ({ children, tintColor }) => (
        <HeaderTitle color={tintColor ? { foreground: tintColor } : undefined}>
          {children}
        </HeaderTitle>
      ),
      headerTitleAlign: 'center',
      headerTintColor: colors.label.primary.foreground,
      headerBackButtonDisplayMode: 'minimal',
      headerLeft: createHeaderLeftIcon('arrowLeft', { onPress: () => navigation.goBack() }),
    }) satisfies NativeStackNavigationOptions;
  return { screenOptions, screenLayout };
}

type LayoutProps = { options: { title?: string; presentation?: string }; children: ReactNode };

/** Wraps a screen in Suspense for lazy loading, and moves the keyboard focus to it when shown. */
export const screenLayout = (props: LayoutProps) => <ScreenFrame {...props} />;

function ScreenFrame({ options: { title, presentation = 'card' }, children }: LayoutProps) {
  const isFocused = useIsFocused();
  return (
    <KeyboardPlace title={title} isShown={isFocused}>
      {isFocused && presentation !== 'card' && <BackOnEscape />}
      <Suspense fallback={<Loader />}>
        {children}
        <SplashEnd />
      </Suspense>
    </KeyboardPlace>
  );
}

/** Goes back from the innermost screen, so a modal with its own stack is left step by step. */
function BackOnEscape() {
  useEscapeKey(() => navigationRef.goBack());
  return null;
}

/** Hides the splash screen. It shares the screen's Suspense, so it mounts once that has loaded. */
function SplashEnd() {
  useEffect(() => {
    hideSplash();
  }, []);
  return null;
}
