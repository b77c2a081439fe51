import type { WhenClosing } from './closing.web';

// Phones suspend an app instead of closing it.
export const whenClosing: WhenClosing = () => new Promise(() => undefined);
