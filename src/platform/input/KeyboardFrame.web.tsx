import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardScrollView } from './KeyboardScrollView';

type KeyboardFrameProps = {
  /** Whether the content scrolls. If not, it shrinks to leave room for the keyboard. */
  scrolls: boolean;
  /** Shown above the keyboard. */
  accessory?: ReactNode;
  /** Stays at the bottom. */
  actions?: ReactNode;
  children: ReactNode;
};

export type KeyboardFrameComponent = ComponentType<KeyboardFrameProps>;
export type KeyboardProviderComponent = ComponentType<{ children: ReactNode }>;

export const KeyboardProvider: KeyboardProviderComponent = ({ children }) => children;

// The accessory is above the actions. If it were below them and disappeared during a press, the
// actions would move away from under the pointer.
export const KeyboardFrame: KeyboardFrameComponent = ({
  scrolls,
  accessory,
  actions,
  children,
}) => (
  <View style={styles.fill}>
    {scrolls ? (
      <KeyboardScrollView style={styles.fill}>{children}</KeyboardScrollView>
    ) : (
      <View style={styles.fill}>{children}</View>
    )}
    {/* preventDefault keeps the focus in the text input when the accessory is pressed. */}
    <div role="toolbar" onMouseDown={(event) => event.preventDefault()}>
      <View onLayout={showFocusedField}>{accessory}</View>
    </div>
    {actions}
  </View>
);

const showFocusedField = () => document.activeElement?.scrollIntoView({ block: 'nearest' });

const styles = StyleSheet.create({ fill: { flex: 1 } });
