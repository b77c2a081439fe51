import type { ListInvitationState, PaymentMethodState } from '../entities/enumerations';
import {
  count,
  enumeration,
  flag,
  id,
  label,
  maybe,
  nullable,
  number,
  optional,
  or,
  orAbsent,
  orNull,
  type RecordOf,
  readableOf,
  record,
  type TypeOf,
  text,
  time,
} from '../shape';
import { amountShape } from './amount';
import { avatarShape, imageContainerShape } from './images';
import { permissionsShape } from './permissions';

export type ListMember = TypeOf<typeof listMemberShape>;
const listMemberShape = record({
  id,
  list_id: id,
  /** Null for somebody without an account, who exists only in this list. */
  user_id: orNull(text),
  nickname: label,
  full_name: label,
  email: orNull(text),
  avatar: avatarShape,
  archived: flag,
  invitation: maybe(record({ invitation: record({ state: enumeration<ListInvitationState>() }) })),
  /** How many commitments of past settlements are still open. */
  commitments_to_pay: count,
  commitments_to_receive: count,
  created_at: time,
  accepted_at: orNull(number),
  deleted_at: nullable(number),
});

export type ListMemberContainer = TypeOf<typeof listMemberContainerShape>;
export const listMemberContainerShape = record({
  member: listMemberShape,
  permissions: optional(permissionsShape),
});

export type MemberAccount = TypeOf<typeof memberAccountShape>;
export const memberAccountShape = record({
  user: record({ id }),
  public_profile: orAbsent(record({ id })),
});

export const memberInstanceFields = {
  id,
  member_id: id,
  nickname: label,
  avatar: avatarShape,
  user: maybe(memberAccountShape),
};

/** A snapshot of a member, taken when an item was settled. */
export type MemberInstance = RecordOf<typeof memberInstanceFields>;
export type MemberInstanceContainer = { member_instance: MemberInstance };

export type SettledMemberInstanceContainer = TypeOf<typeof settledMemberInstanceContainerShape>;
export const settledMemberInstanceContainerShape = record({
  member_instance: record({
    ...memberInstanceFields,
    // A missing total is 0.
    expenses_total: optional(amountShape),
    costs_total: optional(amountShape),
    incomes_received_total: optional(amountShape),
    incomes_shared_total: optional(amountShape),
  }),
});

type MemberSummary = TypeOf<typeof memberSummaryShape>;
const memberSummaryShape = record({
  member_summary: record({
    id,
    nickname: label,
    avatar: avatarShape,
    state: orNull(enumeration<ListInvitationState>()),
  }),
});

export type ListInvitation = ListInvitationContainer['invitation'];
export type ListInvitationContainer = TypeOf<typeof listInvitationContainerShape>;
export const listInvitationContainerShape = record({
  invitation: record({
    token: id,
    url: id,
    /** "email": sent to one email address. "list": a link that anyone can use. */
    invitation_type: enumeration<'email' | 'list'>(),
    /** Absent, null or 0 for an invitation that never expires. */
    expires_at: maybe(number),
    list_summary: record({
      id,
      name: label,
      currency: label,
      image: imageContainerShape,
      member_summaries: or(readableOf(memberSummaryShape), [] as MemberSummary[]),
    }),
    invitee_summary: maybe(record({ email: text })),
  }),
});

export const paymentMethodsShape = record({
  bank_account: orAbsent(enumeration<PaymentMethodState>()),
  paypal: orAbsent(enumeration<PaymentMethodState>()),
});

export type PublicProfileContainer = TypeOf<typeof publicProfileContainerShape>;
export const publicProfileContainerShape = record({
  public_profile: record({
    /** The same as `user_id`. */
    id,
    user_id: id,
    full_name: label,
    avatar: avatarShape,
    created_at: time,
    /** Present only when the request asked for payment methods. */
    payment_methods: maybe(paymentMethodsShape),
  }),
});

export type FriendContainer = TypeOf<typeof friendContainerShape>;
export const friendContainerShape = record({ friend: publicProfileContainerShape });
