import type { CellFrame } from './ListCell.web';

// The readers of phones go by where things are on the screen.
export const ListCell: CellFrame = undefined;
