import { createHash } from 'node:crypto';
import {
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import path from 'node:path';
import { brotliCompressSync, constants } from 'node:zlib';
import { fingerprint } from './fingerprint.mjs';
import SERVER_PATHS from './serverPaths.js';
import { runQuietly } from './steps.mjs';

export const BROWSER_APP = 'dist/web';
/** A build takes a while. A running server still needs the last one, and another build may begin. */
const DRAFT = `${BROWSER_APP}.${process.pid}`;
const STAMP = '.sources';
const SOURCES = [
  'public',
  'src',
  'index.ts',
  'babel.config.js',
  'metro.config.js',
  'scripts/browserApp.mjs',
  'scripts/serverPaths.js',
];

/** Builds the browser app if its sources or settings have changed since the last build. */
export async function buildBrowserApp() {
  const sources = fingerprint(SOURCES);
  const stamp = `${BROWSER_APP}/${STAMP}`;
  const isCurrent = () => existsSync(stamp) && readFileSync(stamp, 'utf8') === sources;
  if (isCurrent()) return;
  // Also after a failure or Ctrl+C.
  process.on('exit', () => rmSync(DRAFT, { recursive: true, force: true }));
  const isBuilt = await runQuietly(
    'Building the browser app',
    `expo export --platform web --output-dir ${DRAFT}`,
    { CI: '1' },
  );
  if (!isBuilt) process.exit(1);
  refuseCommonChunk();
  completeServiceWorker();
  writeFileSync(`${DRAFT}/${STAMP}`, sources);
  // Another build of the same sources was faster, and a server may be using it already.
  if (isCurrent()) return;
  // Moved away first, because deleting takes long enough for a server or another build to notice.
  const last = `${DRAFT}.last`;
  if (existsSync(BROWSER_APP)) renameSync(BROWSER_APP, last);
  renameSync(DRAFT, BROWSER_APP);
  rmSync(last, { recursive: true, force: true });
}

/** Expo moves modules that two dynamic imports share into `__common`, which loads at start. */
function refuseCommonChunk() {
  const files = readdirSync(DRAFT, { recursive: true });
  const common = files.find((file) => path.basename(file).startsWith('__common'));
  if (!common) return;
  console.error(
    `The build contains ${common}: two dynamic imports share code, which now slows the start.\n` +
      'Load screens through src/shell/navigation/screenBundle.ts and import the rest directly.',
  );
  process.exit(1);
}

/** Writes into the service worker which files it keeps, and which paths are the server's. */
function completeServiceWorker() {
  const read = (file) => readFileSync(`${DRAFT}/${file}`);
  const hash = (file) => `sha256-${createHash('sha256').update(read(file)).digest('base64')}`;
  const size = (file) => statSync(`${DRAFT}/${file}`).size;
  // Few browsers need the QR code reader's WebAssembly, which is large.
  const names = readdirSync(DRAFT, { recursive: true })
    .map((file) => file.replaceAll(path.sep, '/'))
    .filter((file) => /[0-9a-f]{32}.*(?<!\.wasm)$/.test(file))
    // The largest are the app's own code, which it can still be loading. The browser then shares that
    // download instead of taking half of a slow line for another file.
    .sort((a, b) => size(b) - size(a));
  // They are stored in this order: without its page, a build that is half stored never opens.
  const files = [...names.map((file) => [`/${file}`, hash(file)]), ['/', hash('index.html')]];
  const [build] = pageScripts(DRAFT);
  const values = [
    `BUILD: '${build}'`,
    `FILES: ${JSON.stringify(Object.fromEntries(files))}`,
    `SERVER_PATHS: ${SERVER_PATHS}`,
  ];
  const worker = 'serviceWorker.js';
  writeFileSync(`${DRAFT}/${worker}`, `Object.assign(self, { ${values} });\n${read(worker)}`);
}

/** The paths of the scripts in the built page. */
function pageScripts(folder) {
  const page = readFileSync(`${folder}/index.html`, 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)];
  if (scripts.length === 0) throw new Error('Found no script in the built page.');
  return scripts.map(([, file]) => file);
}

/** The most code that a browser may have to load before the first screen, in kB. */
const FIRST_CODE_LIMIT = { plain: 2900, compressed: 640 };

/** Prints the size of the scripts in the built page, and exits if it is over the limit. */
export function checkFirstCodeSize() {
  const code = Buffer.concat(
    pageScripts(BROWSER_APP).map((file) => readFileSync(path.join(BROWSER_APP, file))),
  );
  // Compressed as the local server sends it.
  const params = { [constants.BROTLI_PARAM_QUALITY]: 9 };
  const size = {
    plain: Math.ceil(code.length / 1000),
    compressed: Math.ceil(brotliCompressSync(code, { params }).length / 1000),
  };
  const describe = ({ plain, compressed }) => `${plain} kB, ${compressed} kB compressed`;
  console.log(`The first screen's code is ${describe(size)}.`);
  if (size.plain < FIRST_CODE_LIMIT.plain && size.compressed < FIRST_CODE_LIMIT.compressed) return;
  console.error(
    `It must stay below ${describe(FIRST_CODE_LIMIT)}.\n` +
      'Load screens through src/shell/navigation/screenBundle.ts.',
  );
  process.exit(1);
}
