import { type CSSProperties, type ReactNode, useLayoutEffect, useRef } from 'react';

export type TopLayerProps = {
  /** Changes when something new is to be seen. */
  content: unknown;
  children: ReactNode;
};

/** Lies over everything else, dialogs included. Touches beside its children go through it. */
export function TopLayer({ content, children }: TopLayerProps) {
  const layer = useRef<HTMLDivElement>(null);

  // Of all that browsers keep above the page, what was shown last lies on top.
  // biome-ignore lint/correctness/useExhaustiveDependencies: new content is the occasion
  useLayoutEffect(() => {
    layer.current?.hidePopover();
    layer.current?.showPopover();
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
  width: 'auto',
  height: 'auto',
  padding: 0,
  border: 0,
  background: 'none',
  overflow: 'hidden',
  pointerEvents: 'none',
};
