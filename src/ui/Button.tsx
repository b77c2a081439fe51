import {
  Children,
  type ComponentProps,
  isValidElement,
  type ReactElement,
  type ReactNode,
  use,
} from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  PixelRatio,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { PRESS_DELAY, Pressable } from '@/platform/input/Pressable';
import { openUrl } from '@/platform/links/openUrl';
import { ActionStartContext } from './ActionStartContext';
import { Text } from './Text';
import { useTheme } from './theme/useTheme';

export const ButtonVariant = {
  Primary: 'primary',
  Secondary: 'secondary',
  Tertiary: 'tertiary',
  Destructive: 'destructive',
  GenericBlue: 'generic_blue',
  GenericOrange: 'generic_orange',
} as const;
export type ButtonVariant = (typeof ButtonVariant)[keyof typeof ButtonVariant];

export const ButtonSize = {
  Medium: 'medium',
  Small: 'small',
  Micro: 'micro',
  Nano: 'nano',
} as const;
export type ButtonSize = (typeof ButtonSize)[keyof typeof ButtonSize];

export const BUTTON_HEIGHT = { medium: 48, small: 38, micro: 28, nano: 21 };
const BUTTON_FONT_SIZE = { medium: 18, small: 14, micro: 12, nano: 12 };
const BORDER_RADIUS = { medium: 10, small: 8, micro: 7, nano: 5 };
const SHADOW_RADIUS = { medium: 2.22, small: 2.22, micro: 0.5, nano: 0.45 };
const SHADOW_OPACITY = { medium: 0.22, small: 0.22, micro: 0.09, nano: 0.08 };

type ButtonProps = Omit<ComponentProps<typeof Pressable>, 'children' | 'disabled' | 'style'> & {
  variant: ButtonVariant;
  size?: ButtonSize;
  disabled?: boolean;
  /** Shows a spinner and ignores presses. */
  loading?: boolean;
  leftIcon?: ReactElement;
  /** A URL that a press opens after calling `onPress`. */
  href?: string;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

export function Button({
  variant,
  size = ButtonSize.Medium,
  disabled = false,
  loading = false,
  leftIcon,
  href,
  onPress,
  children,
  style,
  ...props
}: ButtonProps) {
  const onActionStart = use(ActionStartContext);

  async function press(event: GestureResponderEvent) {
    onActionStart();
    onPress?.(event);
    // Fails when no app on the device can open the URL.
    if (href) await openUrl(href).catch(() => undefined);
  }

  return (
    <Pressable
      role={href ? 'link' : 'button'}
      aria-busy={loading}
      disabled={disabled || loading}
      pressRetentionOffset={10}
      hitSlop={size === ButtonSize.Nano ? 10 : 0}
      onPress={press}
      style={[{ borderRadius: BORDER_RADIUS[size] }, style]}
      {...props}
    >
      {({ pressed }) => (
        <ButtonFace
          variant={variant}
          size={size}
          state={disabled ? 'disabled' : pressed ? 'pressed' : 'normal'}
          loading={loading}
          leftIcon={leftIcon}
        >
          {children}
        </ButtonFace>
      )}
    </Pressable>
  );
}

type ButtonFaceProps = Pick<ButtonProps, 'variant' | 'loading' | 'leftIcon' | 'children'> & {
  size: ButtonSize;
  state?: 'normal' | 'pressed' | 'disabled';
};

/** The look of a button, for a row that takes the press itself: buttons can't be nested. */
export function ButtonFace({
  variant,
  size,
  state = 'normal',
  loading,
  leftIcon,
  children,
}: ButtonFaceProps) {
  const { colors } = useTheme();
  const look = colors.button[variant][state];
  const pressed = state === 'pressed';
  const contents = Children.toArray(children);
  return (
    <View
      style={[
        styles.body,
        {
          height: BUTTON_HEIGHT[size],
          minWidth: 80 * PixelRatio.getFontScale(),
          borderRadius: BORDER_RADIUS[size],
          backgroundColor: look.background,
          shadowColor: colors.shadow.primary,
          shadowOpacity: SHADOW_OPACITY[size],
          shadowRadius: SHADOW_RADIUS[size],
          shadowOffset: { width: 0, height: pressed ? 0 : 1 },
          elevation: pressed ? 1 : 3,
        },
        pressed && PRESS_DELAY,
      ]}
    >
      {leftIcon && <View style={styles.leftIcon}>{leftIcon}</View>}
      {loading && (
        <ActivityIndicator
          aria-hidden
          size="small"
          color={look.foreground}
          style={StyleSheet.absoluteFill}
        />
      )}
      <View
        style={[
          styles.contents,
          contents.length > 1 && styles.spreadContents,
          leftIcon && styles.besideIcon,
          loading && styles.hidden,
        ]}
      >
        {Children.map(contents, (content) =>
          isValidElement(content) ? (
            content
          ) : (
            <Text
              weight="bold"
              size={BUTTON_FONT_SIZE[size]}
              color={look}
              centered
              style={styles.label}
            >
              {content}
            </Text>
          ),
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  body: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
  },
  leftIcon: { position: 'absolute', start: 18 },
  contents: { flexDirection: 'row', alignItems: 'center' },
  spreadContents: { alignSelf: 'stretch', justifyContent: 'space-between' },
  // A long label wraps before it reaches the icon.
  besideIcon: { marginHorizontal: 34 },
  // The label stays mounted, so that the button keeps its width and its accessible name.
  hidden: { opacity: 0 },
  label: { paddingHorizontal: 6, includeFontPadding: false },
});
