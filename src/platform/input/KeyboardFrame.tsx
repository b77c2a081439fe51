import { useState } from 'react';
import { InputAccessoryView, Platform, StyleSheet, View } from 'react-native';
import {
  KeyboardAwareScrollView,
  KeyboardProvider as Provider,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { KeyboardFrameComponent, KeyboardProviderComponent } from './KeyboardFrame.web';

/** Must wrap the whole app so that `KeyboardFrame` gets keyboard events. */
export const KeyboardProvider: KeyboardProviderComponent = Provider;

/** Lays out a screen's content so that the software keyboard doesn't cover it. */
export const KeyboardFrame: KeyboardFrameComponent = ({
  scrolls,
  accessory,
  accessoryId,
  actions,
  children,
}) => {
  const { height, progress } = useReanimatedKeyboardAnimation();
  // Stays 0 on iOS, where the keyboard height includes the accessory.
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
          <KeyboardAwareScrollView
            style={styles.fill}
            bottomOffset={accessoryHeight}
            keyboardDismissMode="interactive"
            keyboardShouldPersistTaps="handled"
            scrollIndicatorInsets={{ right: 1 }}
          >
            {children}
          </KeyboardAwareScrollView>
          {actions}
        </>
      ) : (
        <Animated.View style={[styles.fill, room]}>
          {children}
          {actions}
        </Animated.View>
      )}
      {Platform.OS === 'ios' ? (
        <InputAccessoryView nativeID={accessoryId}>{accessory}</InputAccessoryView>
      ) : (
        <Animated.View
          style={[styles.bottom, onKeyboard]}
          onLayout={({ nativeEvent }) => setAccessoryHeight(nativeEvent.layout.height)}
        >
          {accessory}
        </Animated.View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bottom: { position: 'absolute', insetInline: 0, bottom: 0 },
});
