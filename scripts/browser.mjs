import { existsSync } from 'node:fs';
import path from 'node:path';
import { runQuietly } from './steps.mjs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** Finds the browser for the tests: $CHROMIUM, then the PATH; otherwise tries to install one. */
export async function findBrowser() {
  const found = process.env.CHROMIUM || onPath(...NAMES);
  if (found) return found;

  if (process.getuid?.() === 0 && onPath('apt-get')) {
    const env = { DEBIAN_FRONTEND: 'noninteractive' };
    const isInstalled =
      (await runQuietly('Updating the list of packages', 'apt-get update', env)) &&
      (await runQuietly(
        'Installing Chromium for the browser tests',
        'apt-get install --yes chromium',
        env,
      ));
    if (isInstalled) return onPath('chromium');
  }
  console.error(
    'The browser tests need Chromium or Google Chrome: install one, or set CHROMIUM to its path.',
  );
  process.exit(1);
}

function onPath(...names) {
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  return names
    .flatMap((name) => folders.map((folder) => path.join(folder, name)))
    .find((file) => existsSync(file));
}
