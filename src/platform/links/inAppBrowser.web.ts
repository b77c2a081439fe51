import { openUrl } from './openUrl';

/** Shows a page of a web site above the app. */
export type OpenWebPage = (url: string) => Promise<void>;

export const openWebPage: OpenWebPage = openUrl;
