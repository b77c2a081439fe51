/** Opens once for everybody who asks; after a failure the next caller tries again. */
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
