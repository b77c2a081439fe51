import type {
  AddOlderPages,
  CloseOlderPages,
  KeepForReload,
  ListenForOlderPages,
  ReadAfterReload,
  ReloadSoon,
} from './reload.web';

// No-ops: phones have no page reload.
export const keepForReload: KeepForReload = () => () => undefined;
export const readAfterReload: ReadAfterReload = () => ({});
export const addOlderPages: AddOlderPages = () => undefined;
export const closeOlderPages: CloseOlderPages = () => undefined;
export const listenForOlderPages: ListenForOlderPages = () => () => undefined;
export const reloadSoon: ReloadSoon = () => undefined;
