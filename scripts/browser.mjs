import { existsSync } from 'node:fs';
import path from 'node:path';
import { runQuietly } from './steps.mjs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

// macOS and Windows don't have them on the PATH. Every Windows has Edge, which is a Chromium too.
const PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  `${process.env.PROGRAMFILES}/Google/Chrome/Application/chrome.exe`,
  `${process.env.LOCALAPPDATA}/Google/Chrome/Application/chrome.exe`,
  `${process.env['PROGRAMFILES(X86)']}/Microsoft/Edge/Application/msedge.exe`,
];

/** Finds the browser for the tests: $CHROMIUM or an installed one; otherwise tries to install one. */
export async function findBrowser() {
  const found = process.env.CHROMIUM || onPath(...NAMES) || PLACES.find((file) => existsSync(file));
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
    'The browser tests need Chromium, Google Chrome or Edge: install one, or set CHROMIUM to its path.',
  );
  process.exit(1);
}

function onPath(...names) {
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  return names
    .flatMap((name) => folders.map((folder) => path.join(folder, name)))
    .find((file) => existsSync(file));
}
