import { type TurboModule, TurboModuleRegistry } from 'react-native';
import type { ClearCookies } from './cookies.web';

type Networking = TurboModule & {
  clearCookies: (onCleared: (hadCookies: boolean) => void) => void;
};

// The module through which `fetch` sends its requests, and with them its cookies.
const networking = TurboModuleRegistry.getEnforcing<Networking>('Networking');

export const clearCookies: ClearCookies = () =>
  new Promise((resolve) => networking.clearCookies(() => resolve()));
