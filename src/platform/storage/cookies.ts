import { type TurboModule, TurboModuleRegistry } from 'react-native';
import type { ClearCookies } from './cookies.web';

type Networking = TurboModule & {
  clearCookies: (onCleared: (hadCookies: boolean) => void) => void;
};

// The native module that holds the cookies which `fetch` sends.
const networking = TurboModuleRegistry.getEnforcing<Networking>('Networking');

export const clearCookies: ClearCookies = () =>
  new Promise((resolve) => networking.clearCookies(() => resolve()));
