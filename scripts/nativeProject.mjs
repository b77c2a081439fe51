import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { fingerprint } from './fingerprint.mjs';
import { run } from './steps.mjs';

/**
 * Generates the `android` or `ios` folder anew if the configuration has changed; `expo run` takes
 * an existing one as it is. Not every time, because the native build then starts from scratch.
 */
export async function generateNativeProject(platform) {
  const stamp = `${platform}/.sources`;
  const sources = fingerprint(['src/assets/img']);
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === sources) return;
  await run(`expo prebuild --clean --platform ${platform}`);
  writeFileSync(stamp, sources);
}
