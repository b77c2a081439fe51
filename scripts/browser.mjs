import { accessSync, constants } from 'node:fs';
import path from 'node:path';
import { runQuietly } from './steps.mjs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The browser that the tests use: the one of the setting CHROMIUM, of the PATH, or a new one. */
export async function findBrowser() {
  const found = process.env.CHROMIUM || onPath(...NAMES);
  if (found) return found;

  if (process.getuid?.() === 0 && onPath('apt-get')) {
    const installed = await runQuietly(
      'Installing Chromium for the browser tests',
      'sh',
      ['-c', 'apt-get update && apt-get install --yes chromium'],
      { DEBIAN_FRONTEND: 'noninteractive' },
    );
    if (installed) return onPath('chromium');
  }
  console.error(
    'The browser tests need Chromium or Google Chrome: install one, or set CHROMIUM to its path.',
  );
  process.exit(1);
}

function onPath(...names) {
  for (const name of names) {
    for (const folder of (process.env.PATH ?? '').split(path.delimiter)) {
      const file = path.join(folder, name);
      try {
        accessSync(file, constants.X_OK);
        return file;
      } catch {
        // Not in this folder.
      }
    }
  }
}
