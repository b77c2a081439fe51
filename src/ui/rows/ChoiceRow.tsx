import type { ReactNode } from 'react';
import { type PressableProps, StyleSheet } from 'react-native';
import { GenericCheckBox } from '../controls/GenericCheckBox';
import { Text } from '../Text';
import { PressableRow } from './PressableRow';

export type ChoiceRowProps = Omit<PressableProps, 'style' | 'children'> & {
  text: string;
  /** A picture before the text. */
  leading?: ReactNode;
  isSelected: boolean;
  height?: number;
};

/** A row with a check mark. Pass `role="checkbox"` where several can be chosen. */
export const ChoiceRow = ({ text, leading, isSelected, height = 48, ...props }: ChoiceRowProps) => (
  <PressableRow role="radio" aria-checked={isSelected} style={{ height }} {...props}>
    {leading}
    <Text numberOfLines={1} style={styles.text}>
      {text}
    </Text>
    <GenericCheckBox isSelected={isSelected} />
  </PressableRow>
);

const styles = StyleSheet.create({
  text: { flex: 1, marginEnd: 32 },
});
