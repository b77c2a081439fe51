import type { CellFrame } from './ListCell.web';

// Not needed on phones, where screen readers follow the position on screen.
export const ListCell: CellFrame = undefined;
