import type { KeepForReload, ListenForOlderPages, ReadAfterReload, ReloadSoon } from './reload.web';

// Nobody reloads an app on a phone.
export const keepForReload: KeepForReload = () => () => undefined;
export const readAfterReload: ReadAfterReload = () => undefined;
export const listenForOlderPages: ListenForOlderPages = () => () => undefined;
export const reloadSoon: ReloadSoon = () => undefined;
