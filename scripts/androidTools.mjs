import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import path from 'node:path';

// Where Android Studio installs it on macOS, Linux and Windows.
const DEFAULT_FOLDERS = ['Library/Android/sdk', 'Android/Sdk', 'AppData/Local/Android/Sdk'];

/** The environment of a build for Android. Exits if the SDK or Java is missing. */
export function findAndroidTools() {
  const sdk = findAndroidSdk();
  requireJava();
  // Expo finds the SDK by itself, but doesn't tell Gradle.
  return { ANDROID_HOME: sdk };
}

function findAndroidSdk() {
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

function requireJava() {
  const { JAVA_HOME } = process.env;
  const java = JAVA_HOME ? path.join(JAVA_HOME, 'bin', 'java') : 'java';
  // Without a JDK, macOS has a `java` too, which fails.
  if (spawnSync(java, ['-version']).status === 0) return;
  console.error(
    `Java does not run${JAVA_HOME ? ` in ${JAVA_HOME}` : ''}.\n` +
      'Install JDK 17, or set JAVA_HOME to its folder.',
  );
  process.exit(1);
}
