import { isEqual } from 'es-toolkit/predicate';
import { reportUnexpected } from './reportUnexpected';

type Steps<Sent, Existing> = {
  /** Reads what there is before the first try. */
  getExisting: () => Promise<Existing>;
  /** The ids of what has been created from `sent` since then. */
  findCreated: (sent: Sent, existing: Existing) => Promise<string[]>;
  /** Resolves to the id that the server has chosen. */
  create: () => Promise<string>;
  discard: (id: string) => Promise<unknown>;
};

/**
 * Returns a function that creates one record whose id the server chooses, and resolves to that id.
 * Calling it again is a retry: it goes on with the record of the earlier call if that exists, or
 * replaces it if something else is sent now.
 */
export function createOnce<Sent, Existing>() {
  let existing: Existing | undefined;
  let earlier: Sent | undefined;

  return async (sent: Sent, steps: Steps<Sent, Existing>) => {
    existing ??= await steps.getExisting();
    const before = existing;

    const left = earlier ? await steps.findCreated(earlier, before) : [];
    const kept = isEqual(earlier, sent) ? left.sort().shift() : undefined;
    for (const id of left) await steps.discard(id);
    if (kept) return kept;
    earlier = sent;

    let failure: unknown;
    const answered = await steps.create().catch((error) => {
      failure = error;
    });
    // Only the answer may have been lost. And browsers repeat a POST whose connection broke, which
    // creates a second record.
    const created = await steps.findCreated(sent, before).catch(reportUnexpected);
    // Sorted, because two people can create the same at the same moment: both must keep the same one.
    const [id = answered, ...twins] = created?.sort() ?? [];
    if (!id) throw failure;
    for (const twin of twins) await steps.discard(twin).catch(reportUnexpected);
    return id;
  };
}
