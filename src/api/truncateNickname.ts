import { MAX_MEMBER_NAME_LENGTH } from './limits';

export function truncateNickname(name: string, length?: number): string;
export function truncateNickname(name?: string | null): string | null | undefined;
export function truncateNickname(name?: string | null, length = MAX_MEMBER_NAME_LENGTH) {
  // By code points, so that no emoji is cut in half.
  return name && Array.from(name).slice(0, length).join('').trimEnd();
}
