import { buildConfiguration } from './buildConfiguration';

export type CanOpenUrl = (url: string) => Promise<boolean>;
/** Fails when nothing on the device takes the address. */
export type OpenUrl = (url: string) => Promise<void>;

// Anything else, such as "javascript:", could run inside the page.
const PROTOCOLS = ['http:', 'https:', 'mailto:', 'tel:', `${buildConfiguration.APP_SCHEME}:`];

export const canOpenUrl: CanOpenUrl = async (url) =>
  URL.canParse(url) && PROTOCOLS.includes(new URL(url).protocol);

export const openUrl: OpenUrl = async (url) => {
  if (!(await canOpenUrl(url))) throw new Error('The browser does not open this address.');
  window.open(url, '_blank', 'noopener');
};
