import type { ContextMenuAreaProps } from './ContextMenuArea.web';

/** Phones have accessibility actions instead. */
export const ContextMenuArea = ({ children }: ContextMenuAreaProps) => children;
