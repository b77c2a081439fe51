export type OnceAfterInstall = (task: () => Promise<void>) => Promise<void>;

/** A browser clears all of a site's data together. */
export const onceAfterInstall: OnceAfterInstall = async () => {};
