import type { ComponentType, MouseEvent, ReactNode } from 'react';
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
    {/* Leaving a field can hide its formula or error, and move the pressed button away from under
        the pointer. So the focus moves to a button only once its click is complete. */}
    <div
      role="none"
      style={{ display: 'contents' }}
      onMouseDown={(event) => buttonOf(event) && event.preventDefault()}
      onClickCapture={(event) => buttonOf(event)?.focus(AS_BY_POINTER)}
    >
      {scrolls ? (
        <KeyboardScrollView style={styles.fill}>{children}</KeyboardScrollView>
      ) : (
        <View style={styles.fill}>{children}</View>
      )}
    </div>
    {/* preventDefault keeps the focus in the text input when the accessory is pressed. */}
    <div role="toolbar" onMouseDown={(event) => event.preventDefault()}>
      <View onLayout={showFocusedField}>{accessory}</View>
    </div>
    {actions}
  </View>
);

const FIELD = 'input, textarea';
const AS_BY_POINTER = { preventScroll: true, focusVisible: false };

/** The button that is pressed while a field has the focus. */
function buttonOf({ target, currentTarget }: MouseEvent) {
  const pressed = (target as Element).closest<HTMLElement>(`[tabindex], ${FIELD}`);
  // React also passes the events of sheets through here, although they are outside in the DOM.
  const isOwnButton = currentTarget.contains(pressed) && !pressed?.matches(FIELD);
  return isOwnButton && document.activeElement?.matches(FIELD) ? pressed : null;
}

const showFocusedField = () => document.activeElement?.scrollIntoView({ block: 'nearest' });

const styles = StyleSheet.create({ fill: { flex: 1 } });
