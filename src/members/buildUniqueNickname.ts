/** The nickname itself or, if it is taken, the first free one of "Guest 2", "Guest 3" and so on. */
export function buildUniqueNickname(nickname: string, taken: ReadonlySet<string>) {
  let candidate = nickname;
  for (let number = 2; taken.has(candidate); number++) candidate = `${nickname} ${number}`;
  return candidate;
}
