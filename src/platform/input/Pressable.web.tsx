import type { ComponentProps } from 'react';
import { type Insets, Pressable as NativePressable, StyleSheet, View } from 'react-native';

/** `Pressable` with a working `hitSlop`, which react-native-web ignores. */
export function Pressable({ hitSlop, children, ...props }: ComponentProps<typeof NativePressable>) {
  return (
    <NativePressable {...props}>
      {(state) => (
        <>
          {hitSlop ? <TouchArea slop={hitSlop} /> : null}
          {typeof children === 'function' ? children(state) : children}
        </>
      )}
    </NativePressable>
  );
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
