import { useNavigation } from '@react-navigation/native';
import { NavigationId } from './routes';
import type { AppNavigation } from './screenParams';

/**
 * The root stack's navigation, from any depth. A screen's own navigation takes the nearest route of
 * a name: from a tab, "List" and "Payment" are tabs, and the payment stack has its own "PayPal".
 */
export function useAppNavigation(): AppNavigation {
  return useNavigation<Nested>().getParent(NavigationId.App);
}

type Nested = { getParent: (id: typeof NavigationId.App) => AppNavigation };
