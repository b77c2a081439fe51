import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import type { List } from '@/api/records/lists';
import type { ListMember } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import { useSwipeEnd } from '@/platform/views/useSwipeEnd';
import { ListSettlementsTab } from '@/settlement/parts/ListSettlementsTab';
import type { TabItems } from '@/shell/routing/routes';
import { useTheme } from '@/ui/theme/useTheme';
import { useDimensions } from '@/ui/window/useDimensions';
import { ListBalanceTab } from '../balance/ListBalanceTab';
import { ListTransactionsTab } from '../items/ListTransactionsTab';
import { LIST_TABS_HEIGHT } from '../parts/listLayout';
import { TabBarList } from './TabBarList';

const Tabs = createMaterialTopTabNavigator<Record<TabItems, undefined>>();

/** The three tabs of a list. As a nested navigator it follows the route's param `screen`. */
export function ListTabs({ list, member }: { list: List; member?: ListMember }) {
  const { t } = useTranslation();
  const { background } = useTheme().colors.container.primary;
  const { width } = useDimensions().window;
  const isMotionReduced = useReducedMotion();
  const listId = list.id;

  return (
    <Tabs.Navigator
      // The back button leaves the list from every tab.
      backBehavior="none"
      initialLayout={{ width }}
      // A covered tab view would close the keyboard of the form above it when the phone is turned.
      keyboardDismissMode="none"
      tabBar={(props) => <TabBarList list={list} member={member} {...props} />}
      screenLayout={({ children }) => <TabPage>{children}</TabPage>}
      // `title` is the browser's page title.
      screenOptions={{
        animationEnabled: !isMotionReduced,
        lazy: true,
        title: list.name,
        sceneStyle: { backgroundColor: background },
      }}
    >
      <Tabs.Screen name="transactions" options={{ tabBarLabel: t('tabs.transactions') }}>
        {() => <ListTransactionsTab listId={listId} />}
      </Tabs.Screen>
      <Tabs.Screen name="balance" options={{ tabBarLabel: t('tabs.balance') }}>
        {() => <ListBalanceTab listId={listId} />}
      </Tabs.Screen>
      <Tabs.Screen name="settlements" options={{ tabBarLabel: t('tabs.settlements') }}>
        {() => <ListSettlementsTab listId={listId} />}
      </Tabs.Screen>
    </Tabs.Navigator>
  );
}

function TabPage({ children }: { children: ReactNode }) {
  useSwipeEnd();
  // The pager hides the other tabs from screen readers. `inert` also keeps the Tab key out of them.
  return (
    <View role="tabpanel" style={styles.page} {...{ inert: !useIsFocused() }}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, marginTop: LIST_TABS_HEIGHT } });
