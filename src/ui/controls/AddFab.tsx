import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { useTheme } from '../theme/useTheme';
import { Fab } from './Fab';

type AddFabProps = Pick<ComponentProps<typeof Fab>, 'aria-label' | 'testID' | 'onPress'> & {
  /** The distance from the bottom edge. */
  bottom: number;
};

/**
 * The "+" button that floats over a list. Render it before the list: the Tab key and a browser's screen
 * reader would otherwise reach it after every row.
 */
export function AddFab({ bottom, ...props }: AddFabProps) {
  const { background, foreground } = useTheme().colors.action.secondary;
  return (
    <Fab
      icon="add"
      size={50}
      iconSize={20}
      color={background}
      tintColor={foreground}
      shadow
      style={[styles.button, { bottom }]}
      {...props}
    />
  );
}

const styles = StyleSheet.create({ button: { position: 'absolute', end: 16, zIndex: 1 } });
