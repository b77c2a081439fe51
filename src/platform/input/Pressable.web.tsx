import { type ComponentProps, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { type Insets, Pressable as NativePressable, StyleSheet, View } from 'react-native';

/** Props that make a library's `Pressable` show a touch at once. Ours has them. */
export type WithoutTimer = Record<never, never>;
/** The style of a view inside our `Pressable` that looks different while that is pressed. */
export type PressDelay = Record<never, never>;

/**
 * react-native-web shows a touch after a timer of 50 ms. Chromium holds timers back while a finger is
 * down, so on a slow phone a tap would show nothing until the next screen is there.
 */
export const WITHOUT_TIMER: WithoutTimer = { delayPressIn: 0, delayLongPress: 500 };

/**
 * The same 50 ms without a timer, so that a scroll doesn't flash what it begins on. It delays only what a
 * press changes: with `visibility`, a button that has just been uncovered would hide again, and miss the press.
 */
export const PRESS_DELAY: PressDelay = {
  transitionDelay: '50ms',
  transitionProperty: 'opacity, color, background-color, border-color, box-shadow',
};

/**
 * `Pressable` with a working `hitSlop`, which react-native-web ignores. It keeps the focus while it is
 * `disabled` because it is `aria-busy`.
 */
export function Pressable({
  ref,
  hitSlop,
  disabled,
  style,
  children,
  ...props
}: ComponentProps<typeof NativePressable>) {
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => view.current as View, []);
  const isBusy = Boolean(disabled && props['aria-busy']);

  // react-native-web sets `aria-disabled` only together with `disabled`, which takes the focus from a
  // <button>: after a failed request, the next Tab would start at the top of the page.
  // biome-ignore lint/correctness/useExhaustiveDependencies: React removes the attribute when `isBusy` changes
  useLayoutEffect(() => {
    if (!disabled) return;
    const element = view.current as unknown as HTMLElement;
    element.setAttribute('aria-disabled', 'true');
    return () => element.removeAttribute('aria-disabled');
  }, [disabled, isBusy]);

  return (
    <NativePressable
      // What acts on touch-down keeps the timer, or a scroll that begins on it would set it off.
      {...(props.onPressIn ? undefined : WITHOUT_TIMER)}
      {...props}
      ref={view}
      disabled={disabled && !isBusy}
      style={(state) => [
        typeof style === 'function' ? style(state) : style,
        state.pressed && PRESS_DELAY,
      ]}
    >
      {(state) => (
        <>
          {hitSlop ? <TouchArea slop={hitSlop} /> : null}
          {typeof children === 'function' ? children(state) : children}
        </>
      )}
    </NativePressable>
  );
}

/** Ignores presses of a busy button, which only `aria-disabled` marks as disabled. */
function ignorePress(event: Event) {
  const isPress = !(event instanceof KeyboardEvent) || [' ', 'Enter'].includes(event.key);
  const isBusy =
    event.target instanceof Element &&
    event.target.closest('[aria-busy=true][aria-disabled=true]') !== null;
  if (isPress && isBusy) event.stopImmediatePropagation();
}

for (const type of ['mousedown', 'touchstart', 'keydown', 'click']) {
  document.addEventListener(type, ignorePress, { capture: true, passive: true });
}

function TouchArea({ slop }: { slop: Insets | number }) {
  const outset = (side: keyof Insets) => -(typeof slop === 'number' ? slop : (slop[side] ?? 0));
  const edges = {
    top: outset('top'),
    bottom: outset('bottom'),
    left: outset('left'),
    right: outset('right'),
  };
  return <View style={[styles.area, edges]} />;
}

const styles = StyleSheet.create({ area: { position: 'absolute', zIndex: -1 } });
