import type { ListMemberContainer } from '@/api/records/members';

type Compare = (a: ListMemberContainer, b: ListMemberContainer) => number;

/** Ignores case and accents, and puts "Guest 2" before "Guest 10". */
export const compareNicknames = new Intl.Collator(undefined, { numeric: true, sensitivity: 'base' })
  .compare;

/** Puts the members that pass the test before those that don't. */
const firstIf =
  (test: (member: ListMemberContainer['member']) => unknown): Compare =>
  (a, b) =>
    Number(Boolean(test(b.member))) - Number(Boolean(test(a.member)));

const userFirst = (userId: string) => firstIf(({ user_id }) => user_id === userId);
const withoutAccountFirst = firstIf(({ user_id }) => user_id === null);
const withImageFirst = firstIf(({ avatar }) => avatar.image?.small);
const withInitialsFirst = firstIf(({ avatar }) => avatar.initials);

const byNickname: Compare = (a, b) => compareNicknames(a.member.nickname, b.member.nickname);
const byInitials: Compare = (a, b) => withInitialsFirst(a, b) || byNickname(a, b);

/** Members with a picture, then those with initials, then the rest; each by nickname. */
const compareListMemberContainerOnImage: Compare = (a, b) =>
  withImageFirst(a, b) || byInitials(a, b);

/** The user's own member, then the others by avatar and nickname, or by nickname alone. */
export const compareListMemberContainerOnUser = (
  a: ListMemberContainer,
  b: ListMemberContainer,
  userId: string,
  byImage = true,
) => userFirst(userId)(a, b) || (byImage ? compareListMemberContainerOnImage : byNickname)(a, b);

/** Members without an account, then the user's own member, then the others. */
export const compareListMemberContainerOnInactive = (
  a: ListMemberContainer,
  b: ListMemberContainer,
  userId: string,
) => withoutAccountFirst(a, b) || userFirst(userId)(a, b) || byInitials(a, b);
