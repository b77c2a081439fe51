import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useTranslation } from '@/localisation/useTranslation';
import { Icon, type IconName } from '@/ui/Icon';
import { NavigationId, TabRoute } from '../routes';
import type { TabParams } from '../screenParams';
import { ComingSoonScreen } from './ComingSoonScreen';

const Tab = createBottomTabNavigator<TabParams, typeof NavigationId.Tab>();

export function TabNavigation() {
  const { t } = useTranslation();
  return (
    <Tab.Navigator id={NavigationId.Tab}>
      <Tab.Screen
        name={TabRoute.List}
        component={ComingSoonScreen}
        options={{ title: t('signed_in.tabbar.lists'), tabBarIcon: drawIcon('list') }}
      />
      <Tab.Screen
        name={TabRoute.Payment}
        component={ComingSoonScreen}
        options={{ title: t('signed_in.tabbar.payments'), tabBarIcon: drawIcon('payments') }}
      />
      <Tab.Screen
        name={TabRoute.Account}
        component={ComingSoonScreen}
        options={{ title: t('signed_in.tabbar.account'), tabBarIcon: drawIcon('account') }}
      />
    </Tab.Navigator>
  );
}

const drawIcon =
  (name: IconName) =>
  ({ color }: { color: string }) => <Icon name={name} size={24} color={color} />;
