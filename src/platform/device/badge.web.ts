/** Shows a badge count on the app icon; 0 removes it. */
export type ShowBadgeCount = (count: number) => Promise<void>;

// Only an installed web app has an icon for the badge, and not every browser has the Badging API.
export const showBadgeCount: ShowBadgeCount = async (count) => navigator.setAppBadge?.(count);
