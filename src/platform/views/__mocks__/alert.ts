import type { ShowPlatformAlert } from '../alert.web';

/** `testing/alerts` presses its buttons. */
export const showPlatformAlert = jest.fn<void, Parameters<ShowPlatformAlert>>();
