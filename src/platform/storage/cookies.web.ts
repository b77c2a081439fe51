export type ClearCookies = () => Promise<void>;

// No-op: a page can't access the server's cookies. The server expires them on sign-out.
export const clearCookies: ClearCookies = async () => {};
