import type { ReactNode } from 'react';

export type ContextMenuAreaProps = {
  onOpenMenu: () => void;
  children: ReactNode;
};

/** Handles the contextmenu event: right-click, the menu key or a screen reader command. */
export const ContextMenuArea = ({ onOpenMenu, children }: ContextMenuAreaProps) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: the focusable element is a child
  <div
    style={{ display: 'contents' }}
    onContextMenu={(event) => {
      event.preventDefault();
      onOpenMenu();
    }}
  >
    {children}
  </div>
);
