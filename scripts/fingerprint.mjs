import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import path from 'node:path';

const CONFIGURATION = ['app.config.ts', 'app.settings.json', 'package-lock.json'];

/** A hash that changes with these files and folders, the app's configuration and its packages. */
export function fingerprint(sources) {
  const hash = createHash('sha256');
  for (const key in JSON.parse(readFileSync('app.settings.json', 'utf8'))) {
    hash.update(`${key}=${process.env[key] ?? ''}\n`);
  }
  for (const source of [...CONFIGURATION, ...sources]) add(hash, source);
  return hash.digest('hex');
}

function add(hash, file) {
  const { mtimeMs, size } = statSync(file);
  if (!statSync(file).isDirectory()) {
    hash.update(`${file} ${size} ${mtimeMs}\n`);
  } else {
    for (const name of readdirSync(file).sort()) add(hash, path.join(file, name));
  }
}
