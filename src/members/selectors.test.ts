import { makeMember } from '@server/store/records';
import type { ListMember, ListMemberContainer } from '@/api/records/members';
import { addOrUpdateListMembers } from '@/state/slices/listMembers';
import { makeStore } from '@/state/store';
import {
  listAlphabeticSortedAvailableMembersSelector,
  listAlphabeticSortedMembersSelector,
  listCurrentMemberSelector,
  listMemberSelector,
  listMembersArraySelector,
  listSortedAvailableMembersSelector,
} from './selectors';

const photo = { original: 'photo', large: 'photo', medium: 'photo', small: 'photo' };

const members: Partial<ListMember>[] = [
  { nickname: 'Removed', id: 'removed', user_id: 'rob', deleted_at: 1 },
  { nickname: 'Guest 10' },
  { nickname: 'guest 2' },
  { nickname: 'Zoe', user_id: 'me' },
  { nickname: 'Pia', user_id: 'pia', avatar: { image: photo, initials: 'P', user_id: 'pia' } },
  { nickname: 'Ivo', user_id: 'ivo' },
  { nickname: 'Émile', user_id: 'emile' },
];

function start() {
  const store = makeStore({ persist: false });
  const add = (listId: string) => {
    const data = members.map((fields) => ({ member: makeMember(fields) }));
    store.dispatch(addOrUpdateListMembers({ listId, data }));
    return store.getState();
  };
  return { state: add('trip'), add };
}

const names = (containers: ListMemberContainer[]) =>
  containers.map(({ member }) => member.nickname).join(', ');

test.each([
  ['avatar', listSortedAvailableMembersSelector, 'Zoe, Pia, Émile, Ivo, guest 2, Guest 10'],
  ['name', listAlphabeticSortedAvailableMembersSelector, 'Zoe, Émile, guest 2, Guest 10, Ivo, Pia'],
  ['account', listAlphabeticSortedMembersSelector, 'guest 2, Guest 10, Zoe, Émile, Ivo, Pia'],
])('members sorted by %s keep their array when another list changes', (_, select, expected) => {
  const { state, add } = start();
  const sorted = select(state, 'trip', 'me');
  expect(names(sorted)).toBe(expected);

  const next = add('flat');
  select(next, 'flat', 'me');
  expect(select(next, 'trip', 'me')).toBe(sorted);
});

test('a removed member is found by id and listed last, but is no longer the user’s member', () => {
  const { state } = start();
  expect(listMemberSelector(state, 'trip', 'removed')?.member.nickname).toBe('Removed');
  expect(listMembersArraySelector(state, 'trip').at(-1)?.member.id).toBe('removed');
  expect(listCurrentMemberSelector(state, 'trip', 'rob')).toBeNull();
});
