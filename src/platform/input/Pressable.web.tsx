import { type ComponentProps, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { type Insets, Pressable as NativePressable, StyleSheet, View } from 'react-native';

/**
 * `Pressable` with a working `hitSlop`, which react-native-web ignores. It keeps the focus while it is
 * `disabled` because it is `aria-busy`.
 */
export function Pressable({
  ref,
  hitSlop,
  disabled,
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
    <NativePressable {...props} ref={view} disabled={disabled && !isBusy}>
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
