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
import { ComingSoonScreen } from './ComingSoonScreen';
import type { NavigationId } from './routes';
import type { InnerScreenProps } from './screenParams';
import { useStackLook } from './useStackLook';

/** One route of a navigator. The screen's props are checked against the route's parameters. */
export type ScreenRow<Props, Options = NativeStackNavigationOptions> = {
  /** Shown in the header and as the browser's page title. */
  title?: PlainKey;
  /** Without one, the route shows `ComingSoonScreen`. */
  screen?: ComponentType<Props>;
  options?: Options | ((props: Props & { t: Translate }) => Options);
};

type StackTable<Params extends ParamListBase> = {
  [Name in Extract<keyof Params, string>]: ScreenRow<InnerScreenProps<Params, Name>>;
};

/**
 * Makes a nested stack navigator from a table with a row for every route of `Params`.
 * It opens on the first row, unless the caller or `initialRouteName` names another screen.
 */
export function createStack<Params extends ParamListBase>(
  id: NavigationId,
  table: StackTable<Params>,
  sharedOptions?: NativeStackNavigationOptions,
) {
  const { Navigator, Group, Screen } = createNativeStackNavigator<ParamListBase, NavigationId>();

  return function Stack(props: { initialRouteName?: Extract<keyof Params, string> }) {
    const { t } = useTranslation();
    return (
      <Navigator id={id} {...useStackLook()} {...props}>
        <Group screenOptions={sharedOptions}>{renderScreens(Screen, table, t)}</Group>
      </Navigator>
    );
  };
}

type ScreenConfig = { name: string; component: unknown; options: (props: never) => object };

/** The `<Screen>` elements of a table, for a navigator of any kind. */
export function renderScreens(
  NavigatorScreen: (props: never) => null,
  table: Record<string, { title?: PlainKey; screen?: unknown; options?: object }>,
  t: Translate,
) {
  // A loop loses the link between a route's name and its props. The table's own type checks it.
  const Screen = NavigatorScreen as ComponentType<ScreenConfig>;
  return Object.entries(table).map(([name, { title, screen = ComingSoonScreen, options }]) => (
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

/** Row options: "Cancel" in place of the back arrow. */
export const withCancelButton = ({ navigation, t }: CanGoBack & { t: Translate }) => ({
  headerLeft: createHeaderLeftLabel(t('general.cancel'), { onPress: () => navigation.goBack() }),
});
