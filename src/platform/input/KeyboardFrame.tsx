import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  KeyboardProvider as Provider,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { KeyboardFrameComponent, KeyboardProviderComponent } from './KeyboardFrame.web';
import { KeyboardScrollView } from './KeyboardScrollView';

/** Must wrap the whole app so that `KeyboardFrame` gets keyboard events. */
export const KeyboardProvider: KeyboardProviderComponent = Provider;

/**
 * Lays out a screen's content so that the software keyboard doesn't cover it. The accessory is a
 * view that follows the keyboard, on iOS too: `InputAccessoryView` attaches to one input only.
 */
export const KeyboardFrame: KeyboardFrameComponent = ({
  scrolls,
  accessory,
  actions,
  children,
}) => {
  const { height, progress } = useReanimatedKeyboardAnimation();
  const [accessoryHeight, setAccessoryHeight] = useState(0);

  const room = useAnimatedStyle(() => ({
    paddingBottom: Math.abs(height.value) + accessoryHeight * progress.value,
  }));
  const onKeyboard = useAnimatedStyle(() => ({
    opacity: progress.value,
    transform: [{ translateY: height.value }],
    pointerEvents: progress.value > 0 ? 'auto' : 'none',
  }));

  return (
    <View style={styles.fill}>
      {scrolls ? (
        <>
          <KeyboardScrollView
            style={styles.fill}
            accessoryHeight={accessoryHeight}
            keyboardDismissMode="interactive"
            scrollIndicatorInsets={{ right: 1 }}
          >
            {children}
          </KeyboardScrollView>
          {actions}
        </>
      ) : (
        <Animated.View style={[styles.fill, room]}>
          {children}
          {actions}
        </Animated.View>
      )}
      <Animated.View
        style={[styles.bottom, onKeyboard]}
        onLayout={({ nativeEvent }) => setAccessoryHeight(nativeEvent.layout.height)}
      >
        {accessory}
      </Animated.View>
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bottom: { position: 'absolute', insetInline: 0, bottom: 0 },
});
