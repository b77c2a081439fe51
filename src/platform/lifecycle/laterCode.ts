import type { LoadAhead, LoadLater } from './laterCode.web';

// A phone has all code of the app already.
export const loadLater: LoadLater = (load) => load();
export const loadAhead: LoadAhead = () => undefined;
