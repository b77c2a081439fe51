/*
 * Makes the button that stands at the start of a screen's header. createHeaderLeftIcon takes the
 * icon and the press properties once and returns a render function, which draws the button if it
 * is called with canGoBack set and nothing otherwise. Pressable keeps the pressed state and hands
 * it to HeaderIconImage, which dims the icon.
 */
import { Platform, Pressable, type PressableProps, StyleSheet, View } from 'react-native';
import { HIT_SLOP } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useIsRightToLeft } from '@/platform/layoutDirection';
import { Icon, type IconName } from './Icon';
import { useTheme } from './theme/useTheme';

/** Phones keep their header buttons away from the edge by themselves. */
export const HEADER_MARGIN = Platform.OS === 'web' ? 16 : 0;

/** The icon of a header button. */
export function HeaderIconImage({ source, pressed }: { source: IconName; pressed: boolean }) {
  const { colors } = useTheme();
  const isRightToLeft = useIsRightToLeft();
  return (
    <View style={pressed && styles.pressed}>
      <Icon
        name={source === 'arrowLeft' && isRightToLeft ? 'arrowRight' : source}
        size={20}
        color={colors.label.primary.foreground}
      />
    </View>
  );
}

/** The button that leaves a screen: "arrowLeft", which follows the reading direction, or "close". */
export const createHeaderLeftIcon =
  (source: IconName, properties: Omit<PressableProps, 'children' | 'style'>) =>
  ({ canGoBack }: { canGoBack?: boolean }) =>
    canGoBack ? <HeaderLeftIcon source={source} {...properties} /> : null;

/**
 * The label depends on the icon alone: "close" is read out as close, any other icon as back. The
 * properties are spread last, so a caller's hitSlop or aria-label replaces the one set here.
 */
function HeaderLeftIcon({ source, ...properties }: PressableProps & { source: IconName }) {
  const { t } = useTranslation();
  return (
    <Pressable
      role="button"
      aria-label={t(source === 'close' ? 'general.close' : 'general.back')}
      hitSlop={HIT_SLOP}
      style={styles.left}
      {...properties}
    >
      {({ pressed }) => <HeaderIconImage source={source} pressed={pressed} />}
    </Pressable>
  );
}

/**
 * The box is 30 wide and the icon 20, at its start edge, so the icon itself lines up with the
 * margin and the spare 10 lie on the inner side.
 */
const styles = StyleSheet.create({
  left: {
    width: 30,
    height: 30,
    alignItems: 'flex-start',
    justifyContent: 'center',
    marginStart: HEADER_MARGIN,
  },
  pressed: { opacity: 0.6 },
});
