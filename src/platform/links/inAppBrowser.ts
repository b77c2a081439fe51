import { openBrowserAsync } from 'expo-web-browser';
import type { OpenWebPage } from './inAppBrowser.web';

export const openWebPage: OpenWebPage = async (url) => {
  await openBrowserAsync(url);
};
