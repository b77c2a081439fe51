import { type CSSProperties, type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import type { ViewStyle } from 'react-native';
import { useBackButton } from '../input/useBackButton';

export type ModalLayerProps = {
  role?: 'dialog' | 'alertdialog';
  label?: string;
  /** The id of the element that labels the modal. Its text, if it has any, overrides `label`. */
  labelledBy?: string;
  describedBy?: string;
  /** True during the exit animation: the modal is still visible, but the page is usable again. */
  isLeaving?: boolean;
  /** Called on the back button or the Escape key. The parent decides whether to close. */
  onClose: () => void;
  children: ReactNode;
};

/** A modal over the page. Takes the focus, and restores it on close. */
export function ModalLayer({
  role,
  label,
  labelledBy,
  describedBy,
  isLeaving = false,
  onClose,
  children,
}: ModalLayerProps) {
  const dialog = useRef<HTMLDialogElement>(null);
  const [escapes, setEscapes] = useState(0);

  // A layout effect: the page's buttons would be painted over a dialog that opens later, and one that
  // closes after it has left the DOM can't restore the focus.
  // biome-ignore lint/correctness/useExhaustiveDependencies: reopens the dialog after Escape
  useLayoutEffect(() => {
    if (isLeaving) return;
    const element = dialog.current;
    element?.showModal();
    return () => element?.close();
  }, [isLeaving, escapes]);

  useBackButton(onClose, !isLeaving);

  function handleClose() {
    onClose();
    setEscapes(escapes + 1);
  }

  // In the body, because a modal in a hidden part of the page can't be seen but blocks everything.
  return createPortal(
    <dialog
      ref={dialog}
      role={role}
      aria-label={label}
      aria-labelledby={labelledBy}
      aria-describedby={describedBy}
      aria-hidden={isLeaving}
      // Otherwise React gives the focus back to the button that was pressed, which is about to go.
      inert={isLeaving}
      onClose={isLeaving ? undefined : handleClose}
      // A click in the modal must not bubble up to the row that opened it.
      onClick={(event) => event.stopPropagation()}
      style={OVER_THE_PAGE}
    >
      {children}
    </dialog>,
    document.body,
  );
}

/** For a child of the layer that dims the whole window, not only the app's column. */
export const BACKDROP: ViewStyle = {
  // The browser knows this value, React Native's types don't.
  position: 'fixed' as 'absolute',
  inset: 0,
  backgroundColor: 'rgba(0, 0, 0, 0.5)',
};

const OVER_THE_PAGE: CSSProperties = {
  position: 'fixed',
  inset: 0,
  width: '100%',
  height: 'var(--app-height)',
  maxWidth: 'var(--column-width)',
  maxHeight: 'none',
  margin: '0 auto',
  display: 'flex',
  padding: 0,
  border: 0,
  background: 'none',
  // A modal without a control to focus gets the focus itself.
  outline: 'none',
  // Not `hidden`: the browser would scroll to a focused control in a sheet that is still sliding in.
  overflow: 'clip',
  // Keeps the closed dialog in the top layer during the exit animation.
  transition: 'overlay 500ms allow-discrete',
};
