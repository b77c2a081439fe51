import type { ComponentType, ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

type KeyboardFrameProps = {
  /** Whether the content scrolls, or stays and leaves room for the keyboard. */
  scrolls: boolean;
  /** Shown on top of the keyboard, on iOS only for inputs that name `accessoryId`. */
  accessory?: ReactNode;
  accessoryId: string;
  /** Stays at the bottom. */
  actions?: ReactNode;
  children: ReactNode;
};

export type KeyboardFrameComponent = ComponentType<KeyboardFrameProps>;
export type KeyboardProviderComponent = ComponentType<{ children: ReactNode }>;

export const KeyboardProvider: KeyboardProviderComponent = ({ children }) => children;

// The accessory stands above the actions: they would move from under the pointer if it vanished
// below them while one is pressed.
export const KeyboardFrame: KeyboardFrameComponent = ({
  scrolls,
  accessory,
  actions,
  children,
}) => (
  <View style={styles.fill}>
    {scrolls ? (
      <ScrollView style={styles.fill} keyboardShouldPersistTaps="handled">
        {children}
      </ScrollView>
    ) : (
      <View style={styles.fill}>{children}</View>
    )}
    {/* A press leaves the focus in the field. */}
    <div role="toolbar" onMouseDown={(event) => event.preventDefault()}>
      <View onLayout={showFocusedField}>{accessory}</View>
    </div>
    {actions}
  </View>
);

const showFocusedField = () => document.activeElement?.scrollIntoView({ block: 'nearest' });

const styles = StyleSheet.create({ fill: { flex: 1 } });
