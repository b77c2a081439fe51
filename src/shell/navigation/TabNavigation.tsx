import {
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import { PlatformPressable } from '@react-navigation/elements';
import type { NavigationState } from '@react-navigation/native';
import { useEffect } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ListsScreen } from '@/lists/feed/ListsScreen';
import { useTranslation } from '@/localisation/useTranslation';
import { loadGlyphFont } from '@/platform/device/fonts';
import { OUT_OF_REACH } from '@/platform/input/KeyboardPlace';
import { WITHOUT_TIMER } from '@/platform/input/Pressable';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { useLostTransactions } from '@/transactions/useLostTransactions';
import { Icon, type IconName } from '@/ui/Icon';
import type { Theme } from '@/ui/theme/Theme';
import { TYPEFACES } from '@/ui/theme/typefaces';
import { useTheme } from '@/ui/theme/useTheme';
import { HeaderTitle } from '../headers/headerTitles';
import { NavigationId } from '../routing/routes';
import type { TabParams, TabScreenProps } from '../routing/screenParams';
import { renderScreens, type ScreenRow } from '../routing/screenTable';
import { screenLayout } from '../routing/useStackLook';
import { laterScreen } from './laterScreen';
import { useOfflineWork } from './useOfflineWork';
import { usePayablesCount } from './usePayablesCount';
import { useStorageWarning } from './useStorageWarning';

const Tab = createBottomTabNavigator<TabParams, typeof NavigationId.Tab>();

type Tabs = {
  [Name in keyof TabParams]: ScreenRow<TabScreenProps<Name>, BottomTabNavigationOptions>;
};

const withIcon = (name: IconName): BottomTabNavigationOptions => ({
  tabBarIcon: ({ color }) => <Icon name={name} size={24} color={color} />,
});

const tabs: Tabs = {
  List: { title: 'signed_in.tabbar.lists', options: withIcon('list'), screen: ListsScreen },
  Payment: {
    title: 'signed_in.tabbar.payments',
    options: withIcon('payments'),
    screen: laterScreen('PaymentsScreen'),
  },
  Account: {
    title: 'signed_in.tabbar.account',
    options: withIcon('account'),
    screen: laterScreen('AccountScreen'),
  },
};

export function TabNavigation() {
  // Loaded ahead, so that a browser that goes offline can still draw the categories.
  useEffect(() => afterInteractions(() => loadGlyphFont().catch(reportUnexpected)), []);
  const { t } = useTranslation();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const payablesCount = usePayablesCount();
  useOfflineWork();
  useLostTransactions();
  useStorageWarning();

  return (
    <Tab.Navigator
      id={NavigationId.Tab}
      screenOptions={({ route: tab, navigation: tabBar }) => ({
        ...tabOptions(theme, bottom, tab.name === 'Payment' ? payablesCount : 0),
        sceneStyle: isInFront(tabBar.getState(), tab.key) ? undefined : OUT_OF_REACH,
      })}
      screenLayout={screenLayout}
    >
      {renderScreens(Tab.Screen, tabs, t)}
    </Tab.Navigator>
  );
}

const isInFront = ({ routes, index }: NavigationState, key: string) => routes[index]?.key === key;

function tabOptions(theme: Theme, bottom: number, badgeCount: number): BottomTabNavigationOptions {
  const { colors } = theme;
  const background = colors.container.secondary.background;
  const isIos = Platform.OS === 'ios';
  return {
    headerStyle: { backgroundColor: background },
    headerTintColor: colors.label.primary.foreground,
    headerTitleAlign: 'center',
    headerTitle: ({ children }) => <HeaderTitle>{children}</HeaderTitle>,
    tabBarActiveTintColor: colors.label.highlight.foreground,
    tabBarInactiveTintColor: colors.label.secondary.foreground,
    tabBarAllowFontScaling: false,
    tabBarLabelPosition: 'below-icon',
    tabBarIconSize: 24,
    tabBarButton: ({ style, ...props }) => (
      <PlatformPressable
        {...props}
        {...WITHOUT_TIMER}
        pressOpacity={0.6}
        style={[style, styles.button]}
      />
    ),
    tabBarLabelStyle: { fontSize: 12, marginTop: 2 },
    tabBarItemStyle: { paddingTop: 6, paddingBottom: isIos && bottom > 0 ? 0 : 6 },
    tabBarStyle: {
      height: (isIos ? 50 : 60) + bottom,
      paddingHorizontal: 25,
      backgroundColor: background,
      borderTopColor: colors.border.primary,
    },
    tabBarBadge: badgeCount || undefined,
    tabBarBadgeStyle: getTabBarBadgeStyle(theme, badgeCount),
  };
}

function getTabBarBadgeStyle({ colors }: Theme, count: number) {
  // A badge is capped at the icon's width by default. Widen it outwards, so the icon stays visible.
  const furtherDigits = (String(count).length - 1) * 8;
  return {
    backgroundColor: colors.container.badge.background,
    color: colors.container.badge.foreground,
    ...TYPEFACES.medium,
    fontSize: 12,
    lineHeight: 15,
    height: 16,
    minWidth: 16 + furtherDigits,
    borderRadius: 8,
    end: -14 - furtherDigits,
    top: -4,
    includeFontPadding: false,
  } as const;
}

const styles = StyleSheet.create({
  // The items have the padding.
  button: { justifyContent: 'center', padding: 0 },
});
