/** Pictures that wait for their upload, possibly for days. */
export type KeptPictures = {
  /** Copies a picture to where the system doesn't delete it, and returns the copy's path. */
  keep: (path: string) => Promise<string>;
  exists: (path: string) => boolean;
  /** Deletes a copy made by `keep`, and ignores any other path. */
  remove: (path: string) => void;
};

// The path is a data URL: it holds the picture itself.
export const keptPictures: KeptPictures = {
  keep: async (path) => path,
  exists: () => true,
  remove: () => undefined,
};
