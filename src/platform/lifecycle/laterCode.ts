import type { LoadAhead, LoadLater } from './laterCode.web';

// On phones all code is in the bundle, so there is nothing to download.
export const loadLater: LoadLater = (load) => load();
export const loadAhead: LoadAhead = () => undefined;
