/** Seconds, as all times of the server. */
export const now = () => Math.floor(Date.now() / 1000);

export const DAY = 24 * 60 * 60;
