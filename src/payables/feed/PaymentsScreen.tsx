import type { BottomTabHeaderProps } from '@react-navigation/bottom-tabs';
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { Header } from '@/shell/headers/Header';
import type { TabScreenProps } from '@/shell/routing/screenParams';
import { useAppDispatch } from '@/state/hooks';
import { useTheme } from '@/ui/theme/useTheme';
import { useDimensions } from '@/ui/window/useDimensions';
import { markPayablesAsSeenThunk, PaymentListFilter } from '../thunks';
import { PaymentListHeader } from './PaymentListHeader';
import { PaymentsOffset, PaymentsTabBar } from './PaymentsTabBar';
import { PaymentsTabList } from './PaymentsTabList';

const Tabs = createMaterialTopTabNavigator<Record<PaymentListFilter, undefined>>();

/** The second tab: everything that the user owes or is owed. */
export function PaymentsScreen({ navigation }: TabScreenProps<'Payment'>) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { background } = useTheme().colors.container.primary;
  const { width } = useDimensions().window;
  const offset = useSharedValue(0);

  useLayoutEffect(() => {
    navigation.setOptions({
      header: (props: BottomTabHeaderProps) => (
        <Header {...props} backgroundColor={background} translationY={offset} />
      ),
    });
  }, [navigation, background, offset]);

  useEffect(
    () => navigation.addListener('blur', () => dispatch(markPayablesAsSeenThunk())),
    [navigation, dispatch],
  );

  return (
    <PaymentsOffset value={offset}>
      <PaymentListHeader />
      <Tabs.Navigator
        backBehavior="none"
        initialLayout={{ width }}
        // A covered tab view would close the keyboard of the form above it when the phone is turned.
        keyboardDismissMode="none"
        tabBar={(props) => <PaymentsTabBar {...props} />}
        screenLayout={({ children }) => <TabPage>{children}</TabPage>}
        screenOptions={{
          lazy: true,
          // Swiping belongs to the rows.
          swipeEnabled: false,
          animationEnabled: false,
          // The browser's page title.
          title: t('signed_in.tabbar.payments'),
          sceneStyle: { backgroundColor: background },
        }}
      >
        {Object.values(PaymentListFilter).map((filter) => (
          <Tabs.Screen
            key={filter}
            name={filter}
            options={{ tabBarLabel: t(`signed_in.awaiting.${filter}`) }}
          >
            {() => <PaymentsTabList filter={filter} />}
          </Tabs.Screen>
        ))}
      </Tabs.Navigator>
    </PaymentsOffset>
  );
}

/** The pager hides the other tab from screen readers. `inert` also keeps the Tab key out of it. */
function TabPage({ children }: { children: ReactNode }) {
  return (
    <View role="tabpanel" style={styles.page} {...{ inert: !useIsFocused() }}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
