/*
 * Checks that the hex digits before the first dash pick the colour, whatever their case, and that
 * other ids get none.
 */
import { avatarColor } from './avatarColor';

test.each([
  ['0000001a-0000-4000-8000-000000000000', '#8C8C00'],
  ['0000001A-0000-4000-8000-000000000000', '#8C8C00'],
  ['ffffffff-0000-4000-8000-000000000000', '#65508D'],
  ['abc', '#019CEC'],
  ['-abc', undefined],
  ['12g4-0000', undefined],
  ['', undefined],
])('the user id "%s" gets the colour %s', (userId, color) => {
  expect(avatarColor(userId)).toBe(color);
});
