import { File, Paths } from 'expo-file-system';
import type { OnceAfterInstall } from './installation.web';

/** Runs the task at the first start. Files are deleted with the app, unlike the iOS keychain. */
export const onceAfterInstall: OnceAfterInstall = async (task) => {
  const marker = new File(Paths.document, 'installed');
  if (marker.exists) return;
  await task();
  marker.create();
};
