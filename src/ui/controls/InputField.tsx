import { type ComponentProps, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { baseTheme } from '../theme/baseTheme';
import { TYPEFACES } from '../theme/typefaces';
import { useTheme } from '../theme/useTheme';

const TIMING_CONFIG = { duration: 125, easing: Easing.inOut(Easing.linear) };

type InputFieldProps = Omit<ComponentProps<typeof TextInput>, 'editable'> & { disabled?: boolean };

/** Unused. The forms use `OFormInput`. Here the placeholder becomes a floating label. */
export function InputField({
  disabled = false,
  placeholder,
  value,
  defaultValue,
  onFocus,
  onBlur,
  onChangeText,
  style,
  ...props
}: InputFieldProps) {
  const { mode, colors } = useTheme();
  const [hasValue, setHasValue] = useState(Boolean(value || defaultValue));
  const [isFocused, setIsFocused] = useState(false);

  const isRaised = Boolean(placeholder) && (hasValue || isFocused);
  const labelPlace = useAnimatedStyle(() => ({
    paddingBottom: withTiming(isRaised ? 18 : 0, TIMING_CONFIG),
    paddingHorizontal: withTiming(isRaised ? 22 : 20, TIMING_CONFIG),
  }));
  const labelSize = useAnimatedStyle(() => ({
    fontSize: withTiming(isRaised ? 10 : 16, TIMING_CONFIG),
    lineHeight: withTiming(isRaised ? 13 : 20, TIMING_CONFIG),
  }));

  const { normal, focused, disabled: faded } = colors.field;
  const color = (isFocused ? focused : normal).foreground;
  return (
    <View style={styles.frame}>
      <TextInput
        aria-label={placeholder}
        value={value}
        defaultValue={defaultValue}
        editable={!disabled}
        keyboardAppearance={mode}
        onFocus={(event) => {
          onFocus?.(event);
          if (!disabled) setIsFocused(true);
        }}
        onBlur={(event) => {
          onBlur?.(event);
          if (!disabled) setIsFocused(false);
        }}
        onChangeText={(text) => {
          onChangeText?.(text);
          setHasValue(text !== '');
        }}
        style={[
          styles.input,
          {
            color,
            backgroundColor: (disabled ? faded : normal).background,
            borderColor: (isFocused ? focused : normal).border,
          },
          style,
        ]}
        {...props}
      />
      <Animated.View style={[styles.label, labelPlace]}>
        <Animated.Text
          aria-hidden
          maxFontSizeMultiplier={baseTheme.helpers.maxFontSizeMultiplier}
          style={[TYPEFACES.medium, { color }, labelSize]}
        >
          {placeholder}
        </Animated.Text>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { height: 50, borderRadius: 10, overflow: 'hidden' },
  input: {
    height: 50,
    paddingTop: 7,
    paddingHorizontal: 20,
    borderWidth: 2,
    borderRadius: 10,
    outlineStyle: 'solid',
    outlineWidth: 0,
    ...TYPEFACES.regular,
    fontSize: 16,
    lineHeight: 20,
  },
  label: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
