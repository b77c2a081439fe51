import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import path from 'node:path';

// Where Android Studio installs it on macOS, Linux and Windows.
const DEFAULT_FOLDERS = ['Library/Android/sdk', 'Android/Sdk', 'AppData/Local/Android/Sdk'];

/** The folder of the Android SDK. Expo finds it by itself, but doesn't tell Gradle. */
export function findAndroidSdk() {
  const { ANDROID_HOME, ANDROID_SDK_ROOT } = process.env;
  const chosen = ANDROID_HOME || ANDROID_SDK_ROOT;
  const folders = chosen ? [chosen] : DEFAULT_FOLDERS.map((folder) => path.join(homedir(), folder));
  const found = folders.find((folder) => existsSync(folder));
  if (found) return found;
  console.error(
    `The Android SDK is not in ${folders.join(' or ')}.\n` +
      'Install Android Studio, or set ANDROID_HOME to the folder of the SDK.',
  );
  process.exit(1);
}
