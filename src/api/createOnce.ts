import { difference, filterAsync, union } from 'es-toolkit/array';
import { isEqual } from 'es-toolkit/predicate';
import { isNetworkError } from './errors';
import { lookBriefly } from './lookBriefly';
import { reportUnexpected } from './reportUnexpected';

type Steps<Existing> = {
  /** Reads what there is before the first try. */
  getExisting: () => Promise<Existing>;
  /** The ids of the equal records that have appeared since then, whoever has created them. */
  findCreated: (existing: Existing) => Promise<string[]>;
  /** Resolves to the id that the server has chosen. */
  create: () => Promise<string>;
  discard: (id: string) => Promise<unknown>;
  /** For `keepFirst`, which never discards a record in use. */
  isInUse?: (id: string) => Promise<boolean>;
};

/**
 * Resolves to the one of these equal records that stays, if there are any, and discards others.
 * `own` is the one that was certainly created here.
 */
type KeepOne = (
  created: string[],
  own: string | undefined,
  steps: Pick<Steps<void>, 'findCreated' | 'create' | 'discard' | 'isInUse'>,
) => Promise<string | undefined>;

/** Somebody else may have created an equal record on purpose, so only `own` is ever discarded. */
const keepOthers: KeepOne = async (created, own, { findCreated, create, discard }) => {
  const other = created.find((id) => id !== own);
  if (!own || !other) return created[0];
  await discard(own).catch(reportUnexpected);
  // Somebody else's app may have discarded the other one for the same reason.
  const [left] = await findCreated().catch(() => [other]);
  return left ?? create();
};

/**
 * For records that only this user creates. Keeps all that are in use, or the first if none is. `findCreated`
 * has to sort them, so that every device keeps the same one: if each kept its own, none would be left.
 */
export const keepFirst: KeepOne = async (
  created,
  _own,
  { discard, isInUse = async () => false },
) => {
  if (created.length < 2) return created[0];
  // If that can't be found out, all of them stay.
  const inUse = (await filterAsync(created, isInUse).catch(reportUnexpected)) ?? created;
  const kept = inUse.length > 0 ? inUse : created.slice(0, 1);
  for (const id of difference(created, kept)) await discard(id).catch(reportUnexpected);
  return kept[0];
};

/**
 * Returns a function that creates one record whose id the server chooses, and resolves to that id.
 * Calling it again with equal values is a retry, which goes on with what has been created by then.
 * Other values create another record.
 */
export function createOnce<Sent, Existing>(keepOne = keepOthers) {
  let earlier: { sent: Sent; existing: Existing } | undefined;

  return async (sent: Sent, steps: Steps<Existing>): Promise<string> => {
    const retried = earlier && isEqual(earlier.sent, sent) ? earlier : undefined;
    earlier = retried ?? { sent, existing: await steps.getExisting() };
    const { existing } = earlier;
    const findCreated = () => steps.findCreated(existing);
    const keep = (created: string[], own?: string) =>
      keepOne(created, own, { ...steps, findCreated });

    const found = retried && (await keep(await findCreated()));
    if (found) return found;

    let failure: unknown;
    const own = await steps.create().catch((error): undefined => {
      failure = error;
    });
    // Only the answer may have been lost. And browsers repeat a POST whose connection broke, which
    // creates a second record.
    const created = (await lookBriefly(findCreated())) ?? [];
    const id = await keep(union(created, own ? [own] : []), own);
    if (!id) throw failure;
    return id;
  };
}

/**
 * For `getExisting`. A server that can't say what there is may still be able to create, and what the app
 * knows has to do. On a line that breaks off already here, nothing is sent.
 */
export const orKnownHere = <Existing>(existing: Promise<Existing>, known: () => Existing) =>
  existing.catch((error) => {
    if (isNetworkError(error)) throw error;
    reportUnexpected(error);
    return known();
  });
