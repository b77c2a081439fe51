import { openUrl } from './openUrl';

/** Opens a web page over the app: an in-app browser on phones, a new tab in browsers. */
export type OpenWebPage = (url: string) => Promise<void>;

export const openWebPage: OpenWebPage = openUrl;
