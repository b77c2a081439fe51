import { setBadgeCountAsync } from 'expo-notifications';
import type { ShowBadgeCount } from './badge.web';

export const showBadgeCount: ShowBadgeCount = async (count) => {
  await setBadgeCountAsync(count).catch(() => undefined);
};
