import {
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import { PlatformPressable } from '@react-navigation/elements';
import { StackActions } from '@react-navigation/native';
import { type ComponentType, useEffect } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { userSelector } from '@/state/slices/user';
import { Icon, type IconName } from '@/ui/Icon';
import type { Theme } from '@/ui/theme/Theme';
import { useTheme } from '@/ui/theme/useTheme';
import { HeaderTitle } from '../headers/headerTitles';
import { ComingSoonScreen } from '../routing/ComingSoonScreen';
import { NavigationId } from '../routing/routes';
import type { ScreenProps, TabParams, TabScreenProps } from '../routing/screenParams';
import { screenLayout } from '../routing/useStackLook';
import { ListsScreen } from './firstScreens';
import { lazyScreen } from './lazyScreen';
import { usePayablesCount } from './usePayablesCount';

const Tab = createBottomTabNavigator<TabParams, typeof NavigationId.Tab>();

type Tabs = {
  [Name in keyof TabParams]: {
    title: PlainKey;
    icon: IconName;
    screen?: ComponentType<TabScreenProps<Name>>;
  };
};

const tabs: Tabs = {
  List: {
    title: 'signed_in.tabbar.lists',
    icon: 'list',
    screen: ListsScreen,
  },
  Payment: { title: 'signed_in.tabbar.payments', icon: 'payments' },
  Account: {
    title: 'signed_in.tabbar.account',
    icon: 'account',
    screen: lazyScreen(() => import('@/account/profile/AccountScreen'), 'AccountScreen'),
  },
};

export function TabNavigation({ navigation, route }: ScreenProps<'SignedIn'>) {
  const { t } = useTranslation();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const payablesCount = usePayablesCount();

  const { user, isLoggedIn } = useAppSelector(userSelector);
  const mustAcceptTerms = isLoggedIn && !user.terms_accepted;
  useEffect(() => {
    if (!mustAcceptTerms) return;
    // A link may have opened another screen above the tabs: it is the tabs that have to go.
    const target = navigation.getState().key;
    navigation.dispatch({ ...StackActions.replace('PrivacyPolicy'), source: route.key, target });
  }, [mustAcceptTerms, navigation, route.key]);

  return (
    <Tab.Navigator
      id={NavigationId.Tab}
      screenOptions={tabOptions(theme, bottom, payablesCount)}
      screenLayout={screenLayout}
    >
      {Object.entries(tabs).map(([name, { title, icon, screen = ComingSoonScreen }]) => (
        <Tab.Screen
          key={name}
          name={name as keyof TabParams}
          component={screen as ComponentType}
          options={{
            title: t(title),
            tabBarIcon: ({ color }) => <Icon name={icon} size={24} color={color} />,
            tabBarBadge: (name === 'Payment' && payablesCount) || undefined,
          }}
        />
      ))}
    </Tab.Navigator>
  );
}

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
      <PlatformPressable {...props} style={[style, styles.button]} />
    ),
    tabBarLabelStyle: { fontSize: 12, marginTop: 2 },
    tabBarItemStyle: { paddingTop: 6, paddingBottom: isIos && bottom > 0 ? 0 : 6 },
    tabBarStyle: {
      height: (isIos ? 50 : 60) + bottom,
      paddingHorizontal: 25,
      backgroundColor: background,
      borderTopColor: colors.border.primary,
    },
    tabBarBadgeStyle: getTabBarBadgeStyle(theme, badgeCount),
  };
}

function getTabBarBadgeStyle({ colors, fonts, fontWeights }: Theme, count: number) {
  // By itself a badge becomes no wider than the icon. It grows away from it, to leave it in sight.
  const furtherDigits = (String(count).length - 1) * 8;
  return {
    backgroundColor: colors.container.badge.background,
    color: colors.container.badge.foreground,
    fontFamily: fonts.quicksand.normal[500],
    fontWeight: Platform.OS === 'android' ? fontWeights.medium : undefined,
    fontSize: 12,
    lineHeight: 15,
    height: 16,
    minWidth: 16 + furtherDigits,
    borderRadius: 8,
    right: -14 - furtherDigits,
    top: -4,
    includeFontPadding: false,
  } as const;
}

const styles = StyleSheet.create({
  // The items have the padding.
  button: { justifyContent: 'center', padding: 0 },
});
