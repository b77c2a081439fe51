import { makeMember } from '@server/store/records';
import { addOrUpdateListMembers, listMembersReducer } from './listMembers';

const member = (id: string, deleted_at: number | null = null) => ({
  member: makeMember({ id, list_id: 'trip', deleted_at }),
});
const file = (
  state: ReturnType<typeof listMembersReducer> | undefined,
  data: ReturnType<typeof member>[],
  resetAvailable?: boolean,
) => listMembersReducer(state, addOrUpdateListMembers({ listId: 'trip', data, resetAvailable }));

const start = file(undefined, [member('ana'), member('ben'), member('eve', 1)]);
const who = ({ trip }: typeof start) => ({
  available: Object.keys(trip?.available ?? {}),
  deleted: Object.values(trip?.deleted ?? {}).map(({ member }) => member.deleted_at && member.id),
});

test.each([
  ['a member leaves', [member('ana', 2)], false, ['ben'], ['eve', 'ana']],
  ['a member rejoins', [member('eve')], false, ['ana', 'ben', 'eve'], []],
  ['a fetch of all current members', [member('ben')], true, ['ben'], ['eve', 'ana']],
  ['an empty page', [], true, ['ana', 'ben'], ['eve']],
])('members after %s', (_, data, resetAvailable, available, deleted) => {
  expect(who(file(start, data, resetAvailable))).toEqual({ available, deleted });
});

test('storing unchanged members keeps the state reference', () => {
  const data = Object.values(start.trip?.available ?? {});
  expect(file(start, structuredClone(data) as typeof data, true)).toBe(start);
});
