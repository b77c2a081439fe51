import { StackActions } from '@react-navigation/native';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useStableCallback } from '@/state/useStableCallback';

/**
 * Closes the list screen with a fail toast, unless it is closed already: when access to a list is
 * lost, several of its requests fail at about the same time.
 */
export function useCloseWithFailure({ navigation, route }: ScreenProps<'List'>) {
  const { showFailure } = useNotificationToast();
  return useStableCallback((message: string) => {
    const stack = navigation.getState();
    if (!stack.routes.some(({ key }) => key === route.key)) return;
    showFailure(message);
    // Unlike `goBack`, this closes the list even when another screen has been opened over it.
    navigation.dispatch({ ...StackActions.pop(), source: route.key, target: stack.key });
  });
}
