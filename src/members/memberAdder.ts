import { differenceBy } from 'es-toolkit/array';
import type { ListMemberContainer } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { AppThunk } from '@/state/types';
import { deleteListMemberThunk, fetchAllListMembersThunk, storeMember } from './thunks';

/** A friend by user id, or a typed name. With an email address, the new member is also invited. */
type NewMember = { userId?: string; nickname?: string; email?: string };

/** Who is on the list now, and why somebody is not. */
type Outcome = { added: ListMemberContainer[]; failure?: unknown };

type Rename = (typed: string, taken: ReadonlySet<string>) => string;

/**
 * Returns the thunk that adds people to a list, one after another. `rename` can change a typed name
 * that is taken. The thunk remembers whom its earlier runs have tried to add, so that a retry after
 * a failure adds nobody twice.
 */
export function createMemberAdder(listId: string, rename: Rename = (typed) => typed) {
  let beforeFirst: ListMemberContainer[] | undefined;
  const tried: NewMember[] = [];

  const add =
    (people: NewMember[], isRepeat: boolean): AppThunk<Promise<Outcome>> =>
    async (dispatch, _getState, { createListMember }) => {
      const fetchMembers = () => dispatch(fetchAllListMembersThunk(listId, false));
      const before = await fetchMembers();
      beforeFirst ??= before;
      const addedEarlier = without(before, beforeFirst).filter((one) =>
        tried.some((person) => isFor(one, person)),
      );
      const taken = new Set(without(before, addedEarlier).map(({ member }) => member.nickname));

      const added: ListMemberContainer[] = [];
      const typed: { container: ListMemberContainer; person: NewMember }[] = [];
      const failed: { error: unknown; person: NewMember }[] = [];
      for (const wanted of people) {
        const nickname = wanted.nickname && rename(wanted.nickname, taken);
        if (nickname) taken.add(nickname);
        const person = { ...wanted, nickname };
        // A friend may also have joined meanwhile.
        const found = findMember(person.userId ? before : addedEarlier, person);
        if (found) {
          added.push(found);
          continue;
        }
        tried.push(person);
        try {
          const container = await createListMember(listId, person);
          dispatch(storeMember(container));
          added.push(container);
          if (!person.userId && !person.email) typed.push({ container, person });
        } catch (error) {
          reportUnexpected(error);
          failed.push({ error, person });
        }
      }

      const after = (await fetchMembers().catch(reportUnexpected)) ?? [];
      const others = without(after, [...before, ...added]);
      // Browsers repeat a POST whose connection broke, which adds a typed name twice. The other one
      // could also be somebody else's, so the one that was certainly created here is deleted.
      const doubles = typed.filter(({ person }) => findMember(others, person));
      if (doubles.length > 0 && !isRepeat) {
        for (const { container } of doubles) {
          await dispatch(deleteListMemberThunk(container.member.id)).catch(reportUnexpected);
        }
        // Finds the other one, unless somebody else's app has deleted it for the same reason.
        return dispatch(add(people, true));
      }

      let failure: unknown;
      for (const { error, person } of failed) {
        // Only the response may have been lost.
        const found = findMember(others, person);
        if (found) added.push(found);
        else failure = error;
      }
      return { added, failure };
    };

  return (people: NewMember[]) => add(people, false);
}

const without = (members: ListMemberContainer[], others: ListMemberContainer[]) =>
  differenceBy(members, others, ({ member }) => member.id);

const findMember = (members: ListMemberContainer[], person: NewMember) =>
  members.find((one) => isFor(one, person));

const isFor = ({ member }: ListMemberContainer, { userId, nickname, email }: NewMember) =>
  userId
    ? member.user_id === userId
    : member.user_id === null &&
      member.nickname === nickname?.trim() &&
      (member.email ?? '') === (email?.trim().toLowerCase() ?? '');
