/** Which lists a feed shows. */
export const ListListMode = { Archived: 0, Unarchived: 1 } as const;
export type ListListMode = (typeof ListListMode)[keyof typeof ListListMode];

/** What archiving is called there: in the archived lists it brings a list back. */
export const archiveLabel = (mode: ListListMode) =>
  mode === ListListMode.Archived ? 'signed_in.list.unarchive' : 'signed_in.list.archive';
