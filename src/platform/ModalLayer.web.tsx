import { type CSSProperties, type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { useBackButton } from './useBackButton';

export type ModalLayerProps = {
  label?: string;
  /** The id of the element that names the layer, where there is no `label`. */
  labelledBy?: string;
  /** It can still be seen while it moves away, but the page below can be used again. */
  isLeaving?: boolean;
  /** The user wants to leave: by the back button or the Escape key. */
  onClose: () => void;
  children: ReactNode;
};

/** Lies over the page, takes the focus, and gives it back when it goes. */
export function ModalLayer({
  label,
  labelledBy,
  isLeaving = false,
  onClose,
  children,
}: ModalLayerProps) {
  const dialog = useRef<HTMLDialogElement>(null);

  useEffect(() => {
    if (isLeaving) return;
    const element = dialog.current;
    element?.showModal();
    return () => element?.close();
  }, [isLeaving]);
  // Once it is out of the page, it no longer knows who had the focus.
  useLayoutEffect(() => {
    const element = dialog.current;
    return () => element?.close();
  }, []);

  useBackButton(onClose, !isLeaving);

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: keys are not passed on as presses
    <dialog
      ref={dialog}
      aria-label={label}
      aria-labelledby={labelledBy}
      onClose={isLeaving ? undefined : onClose}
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
