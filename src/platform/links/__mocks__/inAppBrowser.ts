import type { OpenWebPage } from '../inAppBrowser.web';

export const openWebPage = jest.fn<Promise<void>, Parameters<OpenWebPage>>(async () => {});
