import type { Translate } from '@/localisation/i18n';

/** "3 Group members" */
export const memberCountText = (t: Translate, count: number) =>
  t(count === 1 ? 'groups.member_count.one' : 'groups.member_count.multiple', { count });
