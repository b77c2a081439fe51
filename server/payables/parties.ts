/*
 * Compares user ids to tell whether a user is one given party of a debt, or either of its two
 * parties.
 */
import type { Party } from '@/api/records/parties';
import type { User } from '@/api/records/users';

type Parties = { payer?: Party | null; beneficiary?: Party | null };

export const isParty = (user: User | undefined, party?: Party | null) =>
  user !== undefined && party?.user?.id === user.id;

export const takesPart = (user: User, { payer, beneficiary }: Parties) =>
  isParty(user, payer) || isParty(user, beneficiary);
