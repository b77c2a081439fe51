import { truncateNickname } from './truncateNickname';

test.each([
  ['a short name', 'Ana', 'Ana'],
  ['a long name', 'Maximiliana Josephine', 'Maximiliana Jose'],
  ['a name that is cut after a space', 'Anna Maria Rosa Bell', 'Anna Maria Rosa'],
  ['sixteen emoji', '🦊'.repeat(16), '🦊'.repeat(16)],
  ['seventeen emoji', '🦊'.repeat(17), '🦊'.repeat(16)],
  ['an empty name', '', ''],
  ['no name', null, null],
])('truncates %s to at most 16 code points', (_, name, expected) => {
  expect(truncateNickname(name)).toBe(expected);
});
