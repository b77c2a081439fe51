import { spawnSync } from 'node:child_process';

const LOOK = "import('./scripts/androidTools.mjs').then((tools) => tools.findAndroidTools())";

test.each([
  ['the Android SDK', { ANDROID_HOME: 'nowhere' }, 'Install Android Studio, or set ANDROID_HOME'],
  ['Java', { ANDROID_HOME: '.', JAVA_HOME: 'nowhere' }, 'Install JDK 17, or set JAVA_HOME'],
])('a build for Android says that %s is missing', (_, settings, advice) => {
  const env = { ...process.env, ...settings };
  const { status, stderr } = spawnSync(process.execPath, ['-e', LOOK], { env, encoding: 'utf8' });
  expect(stderr).toContain(advice);
  expect(status).toBe(1);
});
