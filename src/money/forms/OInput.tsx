import type { ComponentType, Ref } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { MAX_INPUT_LENGTH } from '@/api/limits';
import { moveFocus } from '@/platform/input/textInputs';
import { useComposedText } from '@/platform/input/useComposedText';
import { baseTheme } from '@/ui/theme/baseTheme';
import { TYPEFACES } from '@/ui/theme/typefaces';
import { useTheme } from '@/ui/theme/useTheme';
import { useFormScreen } from './formScreens';

export type OInputProps = TextInputProps & {
  ref?: Ref<TextInput>;
  trimText?: boolean;
  removeAllWhiteSpace?: boolean;
  /** Replaces `TextInput`. Bottom sheets need their own input component. */
  externalInput?: ComponentType<TextInputProps & { ref?: Ref<TextInput> }>;
};

/**
 * `TextInput` styled with the app's theme. Unless it is given an action, its return key goes on to the next
 * field, or closes the keyboard if it says "done".
 */
export function OInput({
  trimText = true,
  removeAllWhiteSpace = false,
  externalInput: Input = TextInput,
  value,
  onChangeText,
  onBlur,
  onSubmitEditing,
  textAlign,
  style,
  ...props
}: OInputProps) {
  const { mode, colors } = useTheme();
  const { normal } = colors.field;
  const composed = useComposedText();
  const goesOn = !onSubmitEditing && props.returnKeyType !== 'done';
  useFormScreen(props.keyboardType === 'web-search');

  const clean = (text: string) => {
    const kept = removeAllWhiteSpace ? text.replace(/\s/g, '') : text;
    return trimText ? kept.trim() : kept;
  };

  return (
    <Input
      maxLength={MAX_INPUT_LENGTH}
      maxFontSizeMultiplier={baseTheme.helpers.maxFontSizeMultiplier}
      keyboardAppearance={mode}
      cursorColor={normal.cursor}
      selectionColor={normal.cursor}
      placeholderTextColor={normal.placeholder.foreground}
      // Removing a typed space afterwards would throw the caret to the end in browsers.
      onKeyPress={removeAllWhiteSpace ? refuseSpace : undefined}
      // Only number fields rewrite what is typed, such as "１２" to "12".
      onChange={props.keyboardType === 'decimal-pad' ? composed.onChange : undefined}
      submitBehavior={goesOn ? 'submit' : undefined}
      {...props}
      onSubmitEditing={goesOn ? () => moveFocus('next') : onSubmitEditing}
      value={composed.text ?? value}
      onChangeText={onChangeText && ((text) => onChangeText(clean(text)))}
      // Trims on blur, because browsers have no `onEndEditing`.
      onBlur={(event) => {
        if (value && value !== value.trim()) onChangeText?.(value.trim());
        onBlur?.(event);
      }}
      // Browsers know `textAlign` only as a style.
      style={[styles.input, { color: normal.foreground }, textAlign && { textAlign }, style]}
    />
  );
}

const refuseSpace: TextInputProps['onKeyPress'] = (event) => {
  if (event.nativeEvent.key === ' ') event.preventDefault();
};

const styles = StyleSheet.create({
  input: {
    // Android's theme pads the sides that have no padding of their own.
    padding: 0,
    ...TYPEFACES.medium,
    fontSize: 16,
    // Otherwise browsers, unlike phones, would align numbers and Latin text to the left in RTL.
    textAlign: Platform.OS === 'web' ? ('start' as 'left') : undefined,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
