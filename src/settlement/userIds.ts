import type { MemberTotal } from '@/api/records/balances';
import type { MemberAccount } from '@/api/records/members';
import type { Party } from '@/api/records/parties';

// The server nests a user's id at a different depth in each record. Without an account it has none.

/** Of a member in a balance, or of a member instance. */
export const userIdOfMember = (member: { user?: MemberAccount | null }) => member.user?.user.id;

export const userIdOfTotal = ({ member_total }: MemberTotal) => userIdOfMember(member_total.member);

/** Of the payer or beneficiary of a payable. */
export const userIdOfParty = (party: Party) => party.user?.id;
