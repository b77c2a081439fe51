import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { runQuietly } from './steps.mjs';

const STAMP = 'node_modules/.installed-lockfile';

/** npm writes this file last. It can report success although the installation broke off. */
const isComplete = () => existsSync('node_modules/.package-lock.json');

/** Installs the packages if they are missing or the lockfile has changed. */
export async function installPackages() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    console.error(`Zelvanto needs Node 20.19 or newer; this is ${process.versions.node}.`);
    process.exit(1);
  }

  const lockfile = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
  if (isComplete() && existsSync(STAMP) && readFileSync(STAMP, 'utf8') === lockfile) return;
  const hasRun = await runQuietly('Installing packages', 'npm ci --no-audit --no-fund');
  if (!hasRun || !isComplete()) {
    console.error('The packages could not be installed. Is there a connection to the internet?');
    process.exit(1);
  }
  writeFileSync(STAMP, lockfile);
}
