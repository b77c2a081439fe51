/** Calls `open` once and shares its promise. After a failure, the next call retries. */
export function openOnce<Opened>(open: () => Promise<Opened>) {
  let opening: Promise<Opened> | undefined;
  return () => {
    opening ??= open().catch((error) => {
      opening = undefined;
      throw error;
    });
    return opening;
  };
}
