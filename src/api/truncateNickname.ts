import { MAX_MEMBER_NAME_LENGTH } from './limits';

export function truncateNickname(name: string): string;
export function truncateNickname(name?: string | null): string | null | undefined;
export function truncateNickname(name?: string | null) {
  // By code points, so that no emoji is cut in half.
  return name && Array.from(name).slice(0, MAX_MEMBER_NAME_LENGTH).join('').trimEnd();
}
