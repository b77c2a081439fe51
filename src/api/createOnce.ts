import { isEqual } from 'es-toolkit/predicate';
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
};

/**
 * Returns a function that creates one record whose id the server chooses, and resolves to that id.
 * Calling it again with equal values is a retry, which goes on with what has been created by then.
 * Other values create another record. An equal one may also have been created on purpose, by somebody
 * else or on another device, so only a record that was certainly created here is ever discarded.
 */
export function createOnce<Sent, Existing>() {
  let earlier: { sent: Sent; existing: Existing } | undefined;

  return async (sent: Sent, steps: Steps<Existing>): Promise<string> => {
    if (earlier && isEqual(earlier.sent, sent)) {
      const [found] = await steps.findCreated(earlier.existing);
      if (found) return found;
    } else {
      earlier = { sent, existing: await steps.getExisting() };
    }
    const { existing } = earlier;

    let failure: unknown;
    const own = await steps.create().catch((error) => {
      failure = error;
    });
    // Only the answer may have been lost. And browsers repeat a POST whose connection broke, which
    // creates a second record.
    const created = await lookBriefly(steps.findCreated(existing));
    const other = created?.find((id) => id !== own);
    const id = own ?? other;
    if (!id) throw failure;
    if (!own || !other) return id;

    await steps.discard(own).catch(reportUnexpected);
    // Somebody else's app may have discarded the other one for the same reason.
    const [left] = await steps.findCreated(existing).catch(() => [other]);
    return left ?? steps.create();
  };
}
