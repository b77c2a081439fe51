export type ClearCookies = () => Promise<void>;

// The server's cookies are out of a page's reach. It ends them itself when it is told to sign out.
export const clearCookies: ClearCookies = async () => {};
