import type { ParamListBase } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { Translate } from '@/localisation/i18n';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { createHeaderLeftIcon, createHeaderLeftLabel } from '../headers/headerButtons';
import type { NavigationId } from './routes';
import type { InnerScreenProps } from './screenParams';
import { useStackLook } from './useStackLook';

/** One route of a navigator. The screen's props are checked against the route's parameters. */
export type ScreenRow<Props, Options = NativeStackNavigationOptions> = {
  /** Shown in the header and as the browser's page title. */
  title?: PlainKey;
  screen: ComponentType<Props>;
  options?: Options | ((props: Props & { t: Translate }) => Options);
};

/** The routes of a nested stack: a row for every key of `Params`. */
export type StackTable<Params extends ParamListBase> = {
  [Name in Extract<keyof Params, string>]: ScreenRow<InnerScreenProps<Params, Name>>;
};

type NestedStackProps<Params extends ParamListBase> = {
  id: NavigationId;
  screens: StackTable<Params>;
  /** For all screens; a row's own options override them. */
  screenOptions?: NativeStackNavigationOptions;
  /** Defaults to the first row. */
  initialRouteName?: Extract<keyof Params, string>;
};

const Stack = createNativeStackNavigator<ParamListBase, NavigationId>();

/** A stack navigator inside a screen of the root stack. */
export function NestedStack<Params extends ParamListBase>({
  screens,
  screenOptions,
  ...props
}: NestedStackProps<Params>) {
  const { t } = useTranslation();
  const look = useStackLook();
  return (
    <Stack.Navigator {...look} {...props}>
      <Stack.Group screenOptions={screenOptions}>
        {renderScreens(Stack.Screen, screens, t)}
      </Stack.Group>
    </Stack.Navigator>
  );
}

type ScreenConfig = { name: string; component: unknown; options: (props: never) => object };

/** The `<Screen>` elements of a table, for a navigator of any kind. */
export function renderScreens(
  NavigatorScreen: (props: never) => null,
  table: Record<string, { title?: PlainKey; screen: unknown; options?: object }>,
  t: Translate,
) {
  // A loop loses the link between a route's name and its props. The table's own type checks it.
  const Screen = NavigatorScreen as ComponentType<ScreenConfig>;
  return Object.entries(table).map(([name, { title, screen, options }]) => (
    <Screen
      key={name}
      name={name}
      component={screen}
      options={(props: object) => ({
        title: title ? t(title) : '',
        ...(typeof options === 'function' ? options({ ...props, t }) : options),
      })}
    />
  ));
}

type CanGoBack = { navigation: { goBack: () => void } };

/** Row options: a close icon in place of the back arrow. */
export const withCloseIcon = ({ navigation }: CanGoBack) => ({
  headerLeft: createHeaderLeftIcon('close', { onPress: () => navigation.goBack() }),
});

/** Row options: a back arrow in place of a modal's close icon. */
export const withBackArrow = ({ navigation }: CanGoBack) => ({
  headerLeft: createHeaderLeftIcon('arrowLeft', { onPress: () => navigation.goBack() }),
});

/** Row options: "Cancel" in place of the back arrow. */
export const withCancelButton = ({ navigation, t }: CanGoBack & { t: Translate }) => ({
  headerLeft: createHeaderLeftLabel(t('general.cancel'), { onPress: () => navigation.goBack() }),
});
