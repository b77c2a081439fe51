import { euros, makeMember, splitEqually } from '@server/store/records';
import { participantsOf, shareLabel } from './participants';

const members = [
  makeMember({ nickname: 'Guest 10' }),
  makeMember({ nickname: 'guest 2' }),
  makeMember({ nickname: 'Zoe', user_id: 'zoe' }),
];
const containers = members.map((member) => ({ member }));
const ids = members.map(({ id }) => id);

test('the user comes first, then the others by nickname; an unknown member has none', () => {
  const participants = participantsOf(splitEqually(euros(4), [...ids, '?']), containers, 'zoe');
  expect(participants.map(({ nickname }) => nickname)).toEqual(['Zoe', '', 'guest 2', 'Guest 10']);
});

test('a settled share keeps the name and the account that its member had then', () => {
  const { id, avatar } = makeMember();
  const member_instance = {
    id,
    member_id: id,
    nickname: 'Then',
    avatar,
    user: { user: { id: 'me' } },
  };
  const shares = splitEqually(euros(1), ids.slice(0, 1)).map(({ share }) => ({
    share: { ...share, member_instance },
  }));
  expect(participantsOf(shares, containers, 'me')).toMatchObject([
    { nickname: 'Then', isYou: true },
  ]);
});

test.each([
  ['percent', 0.3333, '33.33%'],
  ['percent', 0.07, '7%'],
  ['factor', 1.5, '1.5x'],
  ['exact', 0, undefined],
] as const)('a %s share of %d is labelled %s', (type, multiplier, label) => {
  expect(shareLabel({ type, multiplier })).toBe(label);
});
