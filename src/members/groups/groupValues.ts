import { sumBy } from 'es-toolkit/math';
import type { z } from 'zod';
import { SplitTemplateShareType } from '@/api/entities/enumerations';
import type { ListMemberContainer } from '@/api/records/members';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import type { editGroupSchema } from '@/money/forms/schemas';
import { roundFraction } from '@/money/split/percentages';
import type { SplitTemplateFields } from '../splitTemplates';

type GroupValues = z.infer<typeof editGroupSchema>;

/** A multiplier of 0 means that the member is not in the group. */
export type GroupMember = GroupValues['group_members'][number];

/** The form's first values. Members of the group who have left the list are dropped. */
export function toGroupValues(members: ListMemberContainer[], group?: SplitTemplate): GroupValues {
  const { name = '', share_type, shares = [] } = group?.split_template ?? {};
  const multipliers = new Map(shares.map(({ share }) => [share.member_id, share.meta.multiplier]));
  return {
    // A kind that this build doesn't know counts as factors, as it does in a transaction.
    group_type:
      share_type === SplitTemplateShareType.Percent ? share_type : SplitTemplateShareType.Factor,
    group_name: name,
    group_members: members.map(({ member }) => ({
      memberId: member.id,
      multiplier: multipliers.get(member.id) ?? 0,
    })),
  };
}

/** Takes validated values, which no longer hold the members with a multiplier of 0. */
export const toSplitTemplateFields = ({
  group_name,
  group_type: type,
  group_members,
}: GroupValues): SplitTemplateFields => [
  group_name,
  type,
  group_members.map(({ memberId, multiplier }) => ({
    member_id: memberId,
    meta: { type, multiplier },
  })),
];

/** Negative when the percentages add up to more than 100. */
export const remainingFraction = (members: GroupMember[]) =>
  roundFraction(1 - sumBy(members, ({ multiplier }) => multiplier));
