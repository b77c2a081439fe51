import type { CloseWindow } from './closeWindow.web';

// Phones open one page at a time over the app.
export const closeWindow: CloseWindow = () => undefined;
