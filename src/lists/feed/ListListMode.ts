/** Which lists a feed shows. */
export const ListListMode = { Archived: 0, Unarchived: 1 } as const;
export type ListListMode = (typeof ListListMode)[keyof typeof ListListMode];

/** The text key of the archive action, which is "unarchive" in the archived lists. */
export const archiveLabel = (mode: ListListMode) =>
  mode === ListListMode.Archived ? 'signed_in.list.unarchive' : 'signed_in.list.archive';
