import type { ShowPlatformAlert } from '../alert.web';

/** Tests press the alert's buttons with `testing/alerts`. */
export const showPlatformAlert = jest.fn<void, Parameters<ShowPlatformAlert>>();
