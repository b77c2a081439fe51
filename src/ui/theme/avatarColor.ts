import { Palette } from './palette';

/** Gives every person a colour that never changes; an id that is no UUID may have none. */
export function avatarColor(userId: string): string | undefined {
  const firstGroup = userId.split('-', 1)[0] ?? '';
  if (!/^[0-9a-f]+$/i.test(firstGroup)) return undefined;
  return Palette.avatar[Number.parseInt(firstGroup, 16) % Palette.avatar.length];
}
