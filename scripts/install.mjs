import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { runQuietly } from './steps.mjs';

const STAMP = 'node_modules/.installed-lockfile';

/** npm writes this file last. It can report success although the installation broke off. */
const isComplete = () => existsSync('node_modules/.package-lock.json');

/** Installs the packages if they are missing, or if the lockfile or npm's settings have changed. */
export async function installPackages() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    console.error(`Zelvanto needs Node 20.19 or newer; this is ${process.versions.node}.`);
    process.exit(1);
  }

  const wanted = createHash('sha256')
    .update(readFileSync('package-lock.json'))
    .update(readFileSync('.npmrc'))
    .digest('hex');
  if (isComplete() && existsSync(STAMP) && readFileSync(STAMP, 'utf8') === wanted) return;
  const hasRun = await runQuietly('Installing packages', 'npm ci');
  if (!hasRun || !isComplete()) {
    console.error('The packages could not be installed. Is there a connection to the internet?');
    process.exit(1);
  }
  writeFileSync(STAMP, wanted);
}
