import { id, label, number, or, record, type TypeOf } from '../shape';

// Any guess will do: a token that the server refuses earlier is refreshed then.
const ASSUMED_LIFETIME = 3600;

export type TokenAnswer = TypeOf<typeof tokenAnswerShape>;
export const tokenAnswerShape = record({
  access_token: id,
  /** Empty if the server sent none. After a refresh, the previous one then stays valid. */
  refresh_token: label,
  /** In seconds. */
  expires_in: or(number, ASSUMED_LIFETIME),
});
