import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

const BUILD = `import('${pathToFileURL('scripts/browserApp.mjs')}').then((it) => it.buildBrowserApp())`;

const FILES = {
  // Empties its folder first, and fails unless the last build is still there. Before it ends, it runs the
  // whole of another build if there is to be one.
  'node_modules/expo/bin/cli': `
    const { spawnSync } = require('node:child_process');
    const { mkdirSync, readFileSync, rmSync, writeFileSync } = require('node:fs');
    const { OTHER_BUILD, ...env } = process.env;
    const folder = process.argv.at(-1);
    rmSync(folder, { recursive: true, force: true });
    const page = readFileSync('dist/web/index.html', 'utf8').replace('last', 'new');
    mkdirSync(folder);
    writeFileSync(folder + '/index.html', page);
    writeFileSync(folder + '/serviceWorker.js', '');
    if (OTHER_BUILD) spawnSync(process.execPath, ['-e', OTHER_BUILD], { env });`,
  'dist/web/index.html': '<script src="/last.js"></script>',
  'app.settings.json': '{}',
  ...Object.fromEntries(
    [
      'app.config.ts',
      'babel.config.js',
      'index.ts',
      'metro.config.js',
      'package-lock.json',
      'public/sounds',
      'scripts/browserApp.mjs',
      'scripts/serverPaths.js',
      'src/app',
    ].map((name) => [name, '']),
  ),
};

test.each([
  ['a running server has the last build until the new one is complete', {}],
  ['a build that begins and ends during another does not break it', { OTHER_BUILD: BUILD }],
])('%s', (_, env) => {
  const folder = mkdtempSync(path.join(tmpdir(), 'build-'));
  for (const [name, text] of Object.entries(FILES)) {
    mkdirSync(path.dirname(path.join(folder, name)), { recursive: true });
    writeFileSync(path.join(folder, name), text);
  }
  const { status } = spawnSync(process.execPath, ['-e', BUILD], {
    cwd: folder,
    env: { ...process.env, ...env },
  });
  const page = readFileSync(path.join(folder, 'dist/web/index.html'), 'utf8');
  const builds = readdirSync(path.join(folder, 'dist'));
  rmSync(folder, { recursive: true });
  expect([status, page, builds]).toEqual([0, '<script src="/new.js"></script>', ['web']]);
});
