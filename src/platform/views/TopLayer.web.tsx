import { type CSSProperties, type ReactNode, useLayoutEffect, useRef } from 'react';

export type TopLayerProps = {
  /** When this value changes, the layer is brought to the front again. */
  content: unknown;
  children: ReactNode;
};

/** An overlay above everything, dialogs included. Touches outside its children pass through. */
export function TopLayer({ content, children }: TopLayerProps) {
  const layer = useRef<HTMLDivElement>(null);

  // In the browser's top layer the element shown last is on top, so show the popover again. Older
  // browsers have no popovers: there a dialog covers this layer.
  // biome-ignore lint/correctness/useExhaustiveDependencies: must run again for new content
  useLayoutEffect(() => {
    layer.current?.hidePopover?.();
    layer.current?.showPopover?.();
  }, [content]);

  return (
    <div ref={layer} popover="manual" style={OVER_THE_PAGE}>
      {children}
    </div>
  );
}

const OVER_THE_PAGE: CSSProperties = {
  position: 'fixed',
  inset: 0,
  width: '100%',
  height: 'auto',
  maxWidth: 'var(--column-width)',
  margin: 'auto',
  padding: 0,
  border: 0,
  background: 'none',
  overflow: 'hidden',
  pointerEvents: 'none',
};
