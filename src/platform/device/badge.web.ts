/** Shows a number on the app's icon; 0 takes it away. */
export type ShowBadgeCount = (count: number) => Promise<void>;

// Only an installed app has an icon to show it on, and not every browser knows of badges.
export const showBadgeCount: ShowBadgeCount = async (count) => navigator.setAppBadge?.(count);
