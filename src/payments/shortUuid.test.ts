import { decodeUuid, encodeUuid } from './shortUuid';

test.each([
  ['00000000-0000-0000-0000-000000000000', '1'],
  ['ffffffff-ffff-ffff-ffff-ffffffffffff', 'YcVfxkQb6JRzqk5kF2tNLv'],
  ['0000abcd-0000-4000-8000-00000000abcd', '26AGbQijTSD6oHy9sEje'],
])('%s and %s are the same', (uuid, short) => {
  expect(decodeUuid(short)).toBe(uuid);
  expect(encodeUuid(uuid.toUpperCase())).toBe(short);
});

test.each([
  ['an empty text', '', 'Invalid uuidBase58s'],
  ['blanks', '  ', 'Invalid uuidBase58s'],
  ['a digit that is left out', '0abc', 'Invalid uuidBase58s'],
  ['more than a UUID holds', 'z'.repeat(22), /^Invalid uuidBase58: .{37}37$/],
])('%s is refused', (_, short, message) => {
  expect(() => decodeUuid(short)).toThrow(message);
});
