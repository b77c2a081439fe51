import type { ListInvitationState, PaymentMethodState } from '../entities/enumerations';
import type { Amount } from './amount';
import type { Avatar } from './images';
import type { Permissions } from './permissions';

export type ListMemberContainer = {
  member: ListMember;
  permissions?: Permissions;
};

export type ListMember = {
  id: string;
  list_id: string;
  /** Null for somebody without an account, who exists only in this list. */
  user_id: string | null;
  nickname: string;
  full_name: string;
  email: string | null;
  avatar: Avatar;
  archived: boolean;
  invitation?: { invitation: { state: ListInvitationState } } | null;
  /** How many commitments of past settlements are still open. */
  commitments_to_pay: number;
  commitments_to_receive: number;
  created_at: number;
  accepted_at: number | null;
  deleted_at: number | null;
};

/** A snapshot of a member, taken when an item was settled. */
export type MemberInstanceContainer = { member_instance: MemberInstance };

export type MemberInstance = {
  id: string;
  member_id: string;
  nickname: string;
  avatar: Avatar;
  user?: MemberAccount | null;
};

export type MemberAccount = {
  user: { id: string };
  public_profile?: { id: string };
};

export type SettledMemberInstanceContainer = {
  member_instance: MemberInstance & {
    expenses_total: Amount;
    costs_total: Amount;
    incomes_received_total: Amount;
    incomes_shared_total: Amount;
    payments_paid_total: Amount;
    payments_received_total: Amount;
  };
};

export type ListInvitationContainer = { invitation: ListInvitation };

export type ListInvitation = {
  token: string;
  url: string;
  /** "email": sent to one email address. "list": a link that anyone can use. */
  invitation_type: 'email' | 'list';
  /** Absent, null or 0 for an invitation that never expires. */
  expires_at?: number | null;
  list_summary: { id: string; name: string };
  invitee_summary?: { email: string } | null;
};

export type FriendContainer = { friend: PublicProfileContainer };

export type PublicProfileContainer = { public_profile: PublicProfile };

export type PublicProfile = {
  /** The same as `user_id`. */
  id: string;
  user_id: string;
  full_name: string;
  avatar: Avatar;
  created_at: number;
  /** Present only when the request asked for payment methods. */
  payment_methods?: PaymentMethods | null;
};

export type PaymentMethods = {
  bank_account?: PaymentMethodState;
  paypal?: PaymentMethodState;
};
