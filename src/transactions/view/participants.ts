import { keyBy } from 'es-toolkit/array';
import { ShareType } from '@/api/entities/enumerations';
import type { Avatar } from '@/api/records/images';
import type { Share, ShareContainer, ShareMeta } from '@/api/records/listItems';
import type { ListMemberContainer } from '@/api/records/members';
import { compareNicknames } from '@/members/memberOrder';
import { toPercentage } from '@/money/split/percentages';

export type Participant = { share: Share; nickname: string; avatar?: Avatar; isYou: boolean };

/** The user first, then by nickname. A settled share keeps the name that its member had then. */
export function participantsOf(
  shares: ShareContainer[],
  members: ListMemberContainer[],
  userId: string,
): Participant[] {
  const membersById = keyBy(members, ({ member }) => member.id);
  return shares
    .map(({ share }) => {
      const instance = share.member_instance;
      const member = membersById[share.member_id]?.member;
      return {
        share,
        nickname: instance?.nickname ?? member?.nickname ?? '',
        avatar: member?.avatar,
        isYou: (instance?.user?.user.id ?? member?.user_id) === userId,
      };
    })
    .sort((a, b) => Number(b.isYou) - Number(a.isYou) || compareNicknames(a.nickname, b.nickname));
}

/** Like "33.33%" or "2x". An exact share has none. */
export function shareLabel({ type, multiplier }: ShareMeta) {
  if (type === ShareType.Percent) return `${toPercentage(multiplier)}%`;
  return type === ShareType.Factor ? `${multiplier}x` : undefined;
}
