import type { ReactNode } from 'react';

export type ContextMenuAreaProps = {
  onOpenMenu: () => void;
  children: ReactNode;
};

/** Hears when somebody asks for a menu: by the keyboard, the right mouse button or a screen reader. */
export const ContextMenuArea = ({ onOpenMenu, children }: ContextMenuAreaProps) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: what takes the focus is inside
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
