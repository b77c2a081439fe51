import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { fingerprint } from './fingerprint.mjs';
import { runQuietly } from './steps.mjs';

export const BROWSER_APP = 'dist/web';
const STAMP = `${BROWSER_APP}/.sources`;
const SOURCES = ['public', 'src', 'index.ts', 'babel.config.js', 'metro.config.js'];

/** Builds the browser app if its sources or settings have changed since the last build. */
export async function buildBrowserApp() {
  const sources = fingerprint(SOURCES);
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === sources) return;
  const isBuilt = await runQuietly(
    'Building the browser app',
    `npx expo export --platform web --output-dir ${BROWSER_APP}`,
    { CI: '1' },
  );
  if (!isBuilt) process.exit(1);
  refuseCommonChunk();
  writeFileSync(STAMP, sources);
}

/** Expo moves modules that two dynamic imports share into `__common`, which loads at start. */
function refuseCommonChunk() {
  const files = readdirSync(BROWSER_APP, { recursive: true });
  const common = files.find((file) => path.basename(file).startsWith('__common'));
  if (!common) return;
  console.error(
    `The build contains ${common}: two dynamic imports share code, which now slows the start.\n` +
      'Load screens through src/shell/navigation/screenBundle.ts and import the rest directly.',
  );
  process.exit(1);
}
