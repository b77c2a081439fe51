import type { ContextMenuAreaProps } from './ContextMenuArea.web';

/** No context menu on phones, which have accessibility actions instead. */
export const ContextMenuArea = ({ children }: ContextMenuAreaProps) => children;
