import type { OnceAfterInstall } from '../installation.web';

/** Every start is the first one. */
export const onceAfterInstall: OnceAfterInstall = jest.fn((task) => task());
