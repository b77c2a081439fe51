import { type TurboModule, TurboModuleRegistry } from 'react-native';
import type { AppOrigin } from './appOrigin.web';

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL: string };
}

/**
 * The origin of the server that served the app: Metro, as this phone reaches it. Expo's `hostUri`
 * is no help, because only Expo Go and development clients have it.
 */
export const appOrigin: AppOrigin = () => {
  const { scriptURL } = TurboModuleRegistry.getEnforcing<SourceCode>('SourceCode').getConstants();
  const origin = scriptURL.match(/^https?:\/\/[^/]+/)?.[0];
  if (!origin) throw new Error('A build without Metro needs settings with absolute URLs.');
  return origin;
};
