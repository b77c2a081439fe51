import {
  type ComponentType,
  type FocusEvent,
  type MouseEvent,
  type ReactNode,
  useRef,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardScrollView } from './KeyboardScrollView';
import { FIELD, showFocusedField } from './textInputs.web';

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
}) => {
  const { fieldProps, accessoryProps } = useAccessoryFocus();
  return (
    <View style={styles.fill}>
      {/* Leaving a field can hide its formula or error, and move the pressed button away from under
        the pointer. So the focus moves to a button only once its click is complete. */}
      <div
        role="none"
        style={{ display: 'contents' }}
        onMouseDown={(event) => buttonOf(event) && event.preventDefault()}
        onClickCapture={(event) => buttonOf(event)?.focus(AS_BY_POINTER)}
        {...fieldProps}
      >
        {scrolls ? (
          <KeyboardScrollView style={styles.scrollView}>{children}</KeyboardScrollView>
        ) : (
          children
        )}
      </div>
      {/* preventDefault keeps the focus in the text input when the accessory is pressed. */}
      <div role="toolbar" onMouseDown={(event) => event.preventDefault()} {...accessoryProps}>
        <View onLayout={showFocusedField}>{accessory}</View>
      </div>
      {actions}
    </View>
  );
};

/**
 * Lets the Tab key into the accessory, which is shown only while its field has the focus. The field
 * gets no blur event until the focus has left the accessory too.
 */
function useAccessoryFocus() {
  const accessory = useRef<HTMLDivElement>(null);
  const waitingField = useRef<HTMLElement>(null);
  const entersAccessory = (event: FocusEvent) => accessory.current?.contains(event.relatedTarget);

  return {
    fieldProps: {
      onBlurCapture(event: FocusEvent<HTMLElement>) {
        if (!entersAccessory(event) || !event.target.matches(FIELD)) return;
        event.stopPropagation();
        waitingField.current = event.target;
      },
      onFocusCapture(event: FocusEvent) {
        if (event.target === waitingField.current) event.stopPropagation();
        waitingField.current = null;
      },
    },
    accessoryProps: {
      ref: accessory,
      // The buttons act on the focused field.
      onClickCapture: () => waitingField.current?.focus(),
      onBlur(event: FocusEvent) {
        const field = waitingField.current;
        if (entersAccessory(event) || event.relatedTarget === field) return;
        waitingField.current = null;
        field?.dispatchEvent(new window.FocusEvent('focusout', { bubbles: true }));
      },
    },
  };
}

const AS_BY_POINTER = { preventScroll: true, focusVisible: false };

/** The button that is pressed while a field has the focus. */
function buttonOf({ target, currentTarget }: MouseEvent) {
  const pressed = (target as Element).closest<HTMLElement>(`[tabindex], ${FIELD}`);
  // React also passes the events of sheets through here, although they are outside in the DOM.
  const isOwnButton = currentTarget.contains(pressed) && !pressed?.matches(FIELD);
  return isOwnButton && document.activeElement?.matches(FIELD) ? pressed : null;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Has room for the focused field. On a small phone the keyboard then covers the actions.
  scrollView: { flex: 1, minHeight: 72 },
});
