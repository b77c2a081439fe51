/*
 * Makes header buttons as render functions that fit a navigator's header options. Each factory
 * captures its text or icon and its props when called, so a change of `loading` or `disabled`
 * shows only after the factory is called again and the new function is set. Both label factories
 * draw their text through `HeaderLabel`, which takes the pressed state from the surrounding
 * `Pressable`.
 */
import type { ReactNode } from 'react';
import { Pressable, type PressableProps, StyleSheet } from 'react-native';
import { HIT_SLOP } from '@/api/configuration';
import { HEADER_MARGIN, HeaderIconImage } from '@/ui/HeaderIcon';
import type { IconName } from '@/ui/Icon';
import { Spinner } from '@/ui/Spinner';
import { QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * The factories set `children` and `style` themselves. The other props are spread after the
 * defaults, so a caller can replace `hitSlop`, for example.
 */
type ButtonProps = Omit<PressableProps, 'children' | 'style'>;

type LabelProps = { disabled?: boolean; pressed: boolean; children: ReactNode };

/**
 * A disabled label takes the secondary colour and does not dim when pressed. Text that is too long
 * is cut to one line instead of making the header taller.
 */
function HeaderLabel({ disabled = false, pressed, children }: LabelProps) {
  const { primary, secondary } = useTheme().colors.label;
  const { foreground: color } = disabled ? secondary : primary;
  return (
    <QuicksandMedium
      numberOfLines={1}
      style={[styles.label, { color }, pressed && !disabled && styles.pressed]}
    >
      {children}
    </QuicksandMedium>
  );
}

/** Shows a spinner in its place while what it started still runs. */
export const createHeaderRightLabel =
  (text: string, { loading, disabled, ...props }: ButtonProps & { loading?: boolean } = {}) =>
  () =>
    loading ? (
      <Spinner style={styles.right} />
    ) : (
      <Pressable
        role="button"
        hitSlop={HIT_SLOP}
        disabled={disabled}
        style={styles.right}
        {...props}
      >
        {({ pressed }) => (
          <HeaderLabel disabled={disabled ?? false} pressed={pressed}>
            {text}
          </HeaderLabel>
        )}
      </Pressable>
    );

/** Its `aria-label` says what the icon means. */
export const createHeaderRightIcon =
  (source: IconName, props: ButtonProps & { 'aria-label': string }) => () => (
    <Pressable role="button" hitSlop={HIT_SLOP} style={[styles.right, styles.rightIcon]} {...props}>
      {({ pressed }) => <HeaderIconImage source={source} pressed={pressed} />}
    </Pressable>
  );

/** Leaves a screen, so it is missing where there is no way back. */
export const createHeaderLeftLabel =
  (text: string, props: ButtonProps) =>
  ({ canGoBack }: { canGoBack?: boolean }) =>
    canGoBack ? (
      <Pressable role="button" hitSlop={HIT_SLOP} style={styles.left} {...props}>
        {({ pressed }) => <HeaderLabel pressed={pressed}>{text}</HeaderLabel>}
      </Pressable>
    ) : null;

/**
 * The icon's box is wider than a small icon needs, so `flex-end` keeps the icon against the header
 * margin, in line with the text labels.
 */
const styles = StyleSheet.create({
  label: { fontSize: 16 },
  pressed: { opacity: 0.6 },
  left: { marginStart: HEADER_MARGIN },
  right: { marginEnd: HEADER_MARGIN },
  rightIcon: { width: 30, height: 30, alignItems: 'flex-end', justifyContent: 'center' },
});
