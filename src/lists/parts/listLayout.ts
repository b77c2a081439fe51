/** The height of the row of tabs. */
export const LIST_TABS_HEIGHT = 48;

/** The height of the collapsing header above the tabs, and so the distance it can slide up. */
export const LIST_HEADER_SIZE = 140;

/** Where a tab's pull-to-refresh indicator starts, so that the header doesn't cover it. */
export const LIST_REFRESH_OFFSET = LIST_HEADER_SIZE + 8;
