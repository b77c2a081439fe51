/** Closes the browser window that was opened with this name. There has to be one. */
export type CloseWindow = (name: string) => void;

export const closeWindow: CloseWindow = (name) => window.open('', name)?.close();
