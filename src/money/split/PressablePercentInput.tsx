import { useEffect, useRef, useState } from 'react';
import { Keyboard, Platform, StyleSheet, type View } from 'react-native';
import { useStableCallback } from '@/state/useStableCallback';
import { useTheme } from '@/ui/theme/useTheme';
import { OInput } from '../forms/OInput';
import { CalculatorKeyboardMode } from '../keyboard/CalculatorKeyboardProvider';
import { useKeyboardInput } from '../keyboard/useKeyboardInput';
import { MULTIPLIER_BOX, MultiplierButton } from './MultiplierButton';
import { convertNToPercentage, readPercentage, roundFraction, toPercentage } from './percentages';

type PercentInputProps = {
  /** Whose percentage it is, for screen readers. */
  name: string;
  /** A fraction of 1. */
  multiplier: number;
  onChange: (multiplier: number) => void;
};

const fontSizeOf = (multiplier: number) => (String(toPercentage(multiplier)).length > 2 ? 11 : 14);

/** A percentage that turns into a text field when it is pressed. */
export function PressablePercentInput({
  isActive,
  ...props
}: PercentInputProps & { isActive: boolean }) {
  const [isEditing, setIsEditing] = useState(false);
  const button = useRef<View>(null);
  const wasSubmitted = useRef(false);

  // After the Enter key, the keyboard focus would be lost together with the field.
  useEffect(() => {
    if (!isEditing && wasSubmitted.current) button.current?.focus();
    wasSubmitted.current = false;
  }, [isEditing]);

  if (isEditing) {
    return (
      <OPercentInput
        {...props}
        onSubmit={() => {
          wasSubmitted.current = true;
        }}
        onBlur={() => setIsEditing(false)}
      />
    );
  }
  return (
    <MultiplierButton
      ref={button}
      name={props.name}
      label={`${toPercentage(props.multiplier)}%`}
      isActive={isActive}
      size={fontSizeOf(props.multiplier)}
      onPress={() => setIsEditing(true)}
    />
  );
}

/** Keeps its own text, so that "12." survives the 0.12 that comes back as `multiplier`. */
function OPercentInput({
  name,
  multiplier,
  onChange,
  onSubmit,
  onBlur,
}: PercentInputProps & { onSubmit: () => void; onBlur: () => void }) {
  const { field } = useTheme().colors;
  const [text, setText] = useState(convertNToPercentage(multiplier));
  // Stable, because the bar keeps the handler that it got when the field was focused.
  const addRemainder = useStableCallback((remainder: number) => {
    Keyboard.dismiss();
    onChange(roundFraction(multiplier + remainder));
  });
  const withKeyboardBar = useKeyboardInput(CalculatorKeyboardMode.Percent, {
    handleKeyboardMultiplierPress: addRemainder,
  });

  function type(typed: string) {
    const accepted = readPercentage(typed);
    if (!accepted) return;
    setText(accepted.text);
    if (accepted.fraction !== undefined) onChange(accepted.fraction);
  }

  return (
    <OInput
      {...withKeyboardBar({ onBlur })}
      aria-label={`${name}, %`}
      autoFocus
      selectTextOnFocus
      value={text}
      onChangeText={type}
      onSubmitEditing={onSubmit}
      maxLength={6}
      keyboardType="decimal-pad"
      // Android puts the caret of a centred field after its placeholder.
      placeholder={Platform.OS === 'android' ? undefined : '0'}
      style={[
        styles.input,
        { backgroundColor: field.normal.background, fontSize: fontSizeOf(multiplier) },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  input: { ...MULTIPLIER_BOX, textAlign: 'center' },
});
