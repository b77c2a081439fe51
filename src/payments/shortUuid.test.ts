import { decodeUuid, encodeUuid } from './shortUuid';

test.each([
  ['00000000-0000-0000-0000-000000000000', '1'],
  ['ffffffff-ffff-ffff-ffff-ffffffffffff', 'YcVfxkQb6JRzqk5kF2tNLv'],
  ['0000abcd-0000-4000-8000-00000000abcd', '26AGbQijTSD6oHy9sEje'],
])('the UUID %s encodes to %s and back', (uuid, short) => {
  expect(decodeUuid(short)).toBe(uuid);
  expect(encodeUuid(uuid.toUpperCase())).toBe(short);
});

test.each([
  ['an empty string', '', 'Invalid uuidBase58s'],
  ['blanks', '  ', 'Invalid uuidBase58s'],
  ['a character that is not Base58', '0abc', 'Invalid uuidBase58s'],
  ['a value too large for a UUID', 'z'.repeat(22), /^Invalid uuidBase58: .{37}37$/],
])('decoding throws for %s', (_, short, message) => {
  expect(() => decodeUuid(short)).toThrow(message);
});
