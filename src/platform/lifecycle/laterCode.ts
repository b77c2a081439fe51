import type { LoadAhead, LoadLater } from './laterCode.web';

// Phones have all code in one bundle. Importing it early costs nothing, because a module runs only
// at its first use, and it keeps the first later screen from suspending.
export const loadLater: LoadLater = (load) => load();
export const loadAhead: LoadAhead = (load) => void load();
