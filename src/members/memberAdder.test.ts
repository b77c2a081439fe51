/*
 * Checks that people get free nicknames and that lost requests or answers don't put them on the
 * list twice. `start` returns `add`, which boils a run down to the added nicknames or 'failed',
 * and `names`, which reads the server's records. The adder remembers people between runs, so
 * calling the same `add` again is a retry, while `addElsewhere` has its own memory, like a second
 * open picker.
 */
import { makeList, makeMember, makeMemberOf, makeUser } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { waitFor } from '@testing-library/react-native';
import { startApp } from '@/testing/startApp';
import { buildUniqueNickname } from './buildUniqueNickname';
import { createMemberAdder } from './memberAdder';

const ana = makeUser({ first_name: 'Ana' });
const mila = makeUser({ first_name: 'Mila' });
const [trip, home] = [makeList({ id: 'trip' }), makeList()];

/**
 * A number in `deleted_at` makes a removed member, null one who is on the list.
 */
const guest = (nickname: string, deleted_at: number | null = null) =>
  makeMember({ list_id: trip.id, nickname, deleted_at });

/** Ana is on the list "Trip". Mila is a friend, from another list. */
async function start(members = [guest('Guest')]) {
  const { server, store } = await startApp({
    user: ana,
    users: [mila],
    lists: [trip, home],
    members: [makeMemberOf(trip, ana), ...[ana, mila].map((user) => makeMemberOf(home, user))],
  });
  // These come after Ana's own record, and `names` relies on that order when it cuts off the first
  // entry.
  for (const member of members) server.members.put(member);
  // Creates the adder once for all calls of the returned function. One adder per call would forget
  // the earlier tries, and a retry could add somebody twice.
  function openPicker() {
    const addThunk = createMemberAdder(trip.id, buildUniqueNickname);
    return async (...people: Parameters<typeof addThunk>[0]) => {
      const { added, failure } = await store.dispatch(addThunk(people));
      // One failure hides the names that were added, so a partly successful run also gives
      // 'failed'.
      return failure ? 'failed' : added.map(({ member }) => member.nickname);
    };
  }
  return {
    server,
    add: openPicker(),
    addElsewhere: openPicker(),
    /** Everybody on the list but Ana. */
    names: () =>
      server.members
        .where(({ list_id, deleted_at }) => list_id === trip.id && !deleted_at)
        .map(({ nickname }) => nickname)
        .slice(1),
  };
}

// Each row holds the members at the start, the typed names and the expected ones. In the long case
// the first name keeps its 19 characters, while the second is cut to "Neighbours ups" before " 2"
// is added.
test.each([
  [
    'a name that is taken gets a number',
    [guest('Guest')],
    ['Guest', 'Guest'],
    ['Guest 2', 'Guest 3'],
  ],
  ['a number that is taken is skipped', [guest('Guest'), guest('Guest 2')], ['Guest'], ['Guest 3']],
  ['a name that is typed twice gets a number', [], ['Driver', 'Driver'], ['Driver', 'Driver 2']],
  [
    'a long name makes room for its number',
    [],
    ['Neighbours upstairs', 'Neighbours upstairs'],
    ['Neighbours upstairs', 'Neighbours ups 2'],
  ],
  ['a space after the name makes no difference', [guest('Guest')], ['Guest '], ['Guest 2']],
  ['upper and lower case differ', [guest('Guest')], ['guest'], ['guest']],
  ['the name of a removed member is free', [guest('Guest', 1)], ['Guest'], ['Guest']],
])('%s', async (_, members, typed, expected) => {
  const { add } = await start(members);
  expect(await add(...typed.map((nickname) => ({ nickname })))).toEqual(expected);
});

const post = { method: 'POST' };
/** Lets one request through, so that a later fault meets the next. */
const pass = {};

// The address has a space in front and capitals, so a retry recognises the member only if the
// comparison ignores both.
describe.each([
  ['a typed name', { nickname: 'Dirk' }, 'Dirk'],
  ['somebody invited by email', { nickname: 'Dirk', email: ' Dirk@Example.com' }, 'Dirk'],
  ['a friend', { userId: mila.id }, 'Mila'],
])('adding %s', (_person, person, name) => {
  // When just the answer is lost, the look-up after the POST finds the person, and the first run
  // already succeeds. In the last row `pass` lets the first look-up through, the POST loses its
  // answer and the 503 hits the second look-up. That run can't tell what happened, and the retry
  // finds the person.
  test.each<[string, Fault[], 'added' | 'failed']>([
    ['the request is lost', [{ ...post, drop: 'request' }], 'failed'],
    ['the server refuses', [{ ...post, status: 400, body: { message: 'No.' } }], 'failed'],
    ['the answer is lost', [{ ...post, drop: 'answer' }], 'added'],
    [
      'the answer is lost and the look-up after it fails',
      [pass, { ...post, drop: 'answer' }, { status: 503 }],
      'failed',
    ],
  ])('when %s, trying again adds them once', async (_fault, faults, outcome) => {
    const { server, add, names } = await start();
    // `pass` is one object for all three kinds of person, so the faults are copied to keep a
    // change to one from reaching the next test.
    server.faults.push(...faults.map((fault) => ({ ...fault })));
    expect(await add(person)).toEqual(outcome === 'added' ? [name] : 'failed');
    expect(await add(person)).toEqual([name]);
    expect(names()).toEqual(['Guest', name]);
  });
});

test('somebody who fails does not keep the others from the list', async () => {
  const { server, add, names } = await start();
  // People are added in turn, so the single fault hits Ben's request and Cleo's gets through.
  server.faults.push({ ...post, status: 500 });
  expect(await add({ nickname: 'Ben' }, { nickname: 'Cleo' })).toBe('failed');
  expect(names()).toEqual(['Guest', 'Cleo']);
});

test('a friend who is on the list already counts as added', async () => {
  // Mila is found in the first look-up, so she counts as added without a POST.
  const { add, names } = await start([makeMemberOf(trip, mila)]);
  expect(await add({ userId: mila.id }, { nickname: 'Dirk' })).toEqual(['Mila', 'Dirk']);
  expect(names()).toEqual(['Mila', 'Dirk']);
});

test('a friend whose first name is taken is added under their full name', async () => {
  const { add } = await start([guest('Mila')]);
  expect(await add({ userId: mila.id })).toEqual([`Mila ${mila.last_name}`]);
});

// A second Dirk appears while the first is being added, as after a repeated POST. Without an
// address, the one created here is deleted and the other stays. With an address, neither is
// deleted.
test.each([
  ['a typed name is on the list once', '', ['Dirk']],
  ['both invitations stay, since either link may be in use', 'd@example.com', ['Dirk', 'Dirk']],
])('after a repeated POST %s', async (_, email, expected) => {
  const { server, add, names } = await start([]);
  server.faults.push({ ...post, delayMs: 500 });
  const adding = add({ nickname: 'Dirk', email });
  // Once the POST is the latest request, the first look-up is over. A Dirk put in earlier would
  // count as a member from before, and the new one would be named differently.
  await waitFor(() => expect(server.requests.at(-1)?.method).toBe('POST'), { timeout: 10_000 });
  const other = server.members.put({ ...guest('Dirk'), email: email || null });

  expect(await adding).toEqual(['Dirk']);
  expect(names()).toEqual(expected);
  // It could have been somebody else's.
  expect(server.members.get(other.id).deleted_at).toBeNull();
});

test('a name that two people add at the same moment does not vanish', async () => {
  const { add, addElsewhere, names } = await start([]);
  // Each run may take the other's Dirk for a double and delete its own. The check accepts one Dirk
  // or two, but not none.
  await Promise.all([add({ nickname: 'Dirk' }), addElsewhere({ nickname: 'Dirk' })]);
  expect(names()).toContain('Dirk');
});
