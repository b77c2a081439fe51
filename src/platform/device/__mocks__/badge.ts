import type { ShowBadgeCount } from '../badge.web';

export const showBadgeCount = jest.fn<Promise<void>, Parameters<ShowBadgeCount>>(async () => {});
