import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { type ReactNode, Suspense } from 'react';
import { createHeaderLeftIcon } from '@/ui/HeaderIcon';
import { HeaderTitle } from '@/ui/HeaderTitle';
import { Loader } from '@/ui/Loader';
import { useTheme } from '@/ui/theme/useTheme';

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

const screenLayout = ({ children }: { children: ReactNode }) => (
  <Suspense fallback={<Loader />}>{children}</Suspense>
);
