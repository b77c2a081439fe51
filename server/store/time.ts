/** The current Unix time in seconds, the unit of all server timestamps. */
export const now = () => Math.floor(Date.now() / 1000);

export const DAY = 24 * 60 * 60;
