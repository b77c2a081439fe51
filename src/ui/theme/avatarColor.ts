import { Palette } from './palette';

/** A stable colour for a user id. May be undefined for an id that is not a UUID. */
export function avatarColor(userId: string): string | undefined {
  const firstGroup = userId.split('-', 1)[0] ?? '';
  if (!/^[0-9a-f]+$/i.test(firstGroup)) return undefined;
  return Palette.avatar[Number.parseInt(firstGroup, 16) % Palette.avatar.length];
}
