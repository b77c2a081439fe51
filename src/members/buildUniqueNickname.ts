import { MAX_MEMBER_NAME_LENGTH } from '@/api/limits';
import { truncateNickname } from '@/api/truncateNickname';

/**
 * The nickname itself or, if it is taken, the first free one of "Guest 2", "Guest 3" and so on.
 * Screens cut long names, so they are compared as they are shown, and the number is never cut off.
 */
export function buildUniqueNickname(nickname: string, taken: ReadonlySet<string>) {
  const shown = Array.from(taken, (name) => truncateNickname(name));
  let candidate = nickname;
  for (let number = 2; shown.includes(truncateNickname(candidate)); number++) {
    const ending = ` ${number}`;
    candidate = truncateNickname(nickname, MAX_MEMBER_NAME_LENGTH - ending.length) + ending;
  }
  return candidate;
}
