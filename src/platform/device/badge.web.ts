/** Shows a badge count on the app icon; 0 removes it. Never rejects. */
export type ShowBadgeCount = (count: number) => Promise<void>;

// Only an installed web app has an icon for the badge, and not every browser has the Badging API.
// Some reject it without the permission for notifications.
export const showBadgeCount: ShowBadgeCount = async (count) =>
  navigator.setAppBadge?.(count).catch(() => undefined);
