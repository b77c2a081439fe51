import {
  type CSSProperties,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useBackButton } from '../input/useBackButton';

export type ModalLayerProps = {
  role?: 'dialog' | 'alertdialog';
  label?: string;
  /** The id of the element that names the layer, where there is no `label`. */
  labelledBy?: string;
  describedBy?: string;
  /** It can still be seen while it moves away, but the page below can be used again. */
  isLeaving?: boolean;
  /** The user wants to leave: by the back button or the Escape key. The owner may not let them. */
  onClose: () => void;
  children: ReactNode;
};

/** Lies over the page, takes the focus, and gives it back when it goes. */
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

  // biome-ignore lint/correctness/useExhaustiveDependencies: the Escape key closes it without asking
  useEffect(() => {
    if (isLeaving) return;
    const element = dialog.current;
    element?.showModal();
    return () => element?.close();
  }, [isLeaving, escapes]);
  // Once it is out of the page, it no longer knows who had the focus.
  useLayoutEffect(() => {
    const element = dialog.current;
    return () => element?.close();
  }, []);

  useBackButton(onClose, !isLeaving);

  function handleClose() {
    onClose();
    setEscapes(escapes + 1);
  }

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: keys are not passed on as presses
    <dialog
      ref={dialog}
      role={role}
      aria-label={label}
      aria-labelledby={labelledBy}
      aria-describedby={describedBy}
      onClose={isLeaving ? undefined : handleClose}
      // What was pressed here is no press on the row that opened the layer.
      onClick={(event) => event.stopPropagation()}
      style={{ ...OVER_THE_PAGE, pointerEvents: isLeaving ? 'none' : 'auto' }}
    >
      {children}
    </dialog>
  );
}

const OVER_THE_PAGE: CSSProperties = {
  position: 'fixed',
  inset: 0,
  width: '100%',
  height: '100%',
  maxWidth: 'none',
  maxHeight: 'none',
  display: 'flex',
  padding: 0,
  border: 0,
  background: 'none',
  overflow: 'hidden',
  // Keeps it above the page for that long after it was closed.
  transition: 'overlay 500ms allow-discrete',
};
