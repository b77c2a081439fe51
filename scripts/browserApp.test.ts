import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

const BUILD = `import('${pathToFileURL('scripts/browserApp.mjs')}').then((it) => it.buildBrowserApp())`;

const FILES = {
  // Empties its folder first, and fails unless the last build is still there.
  'node_modules/expo/bin/cli': `
    const { mkdirSync, readFileSync, rmSync, writeFileSync } = require('node:fs');
    const folder = process.argv.at(-1);
    rmSync(folder, { recursive: true, force: true });
    const page = readFileSync('dist/web/index.html', 'utf8').replace('last', 'new');
    mkdirSync(folder);
    writeFileSync(folder + '/index.html', page);
    writeFileSync(folder + '/serviceWorker.js', '');`,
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

test('a running server has the last build until the new one is complete', () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'build-'));
  for (const [name, text] of Object.entries(FILES)) {
    mkdirSync(path.dirname(path.join(folder, name)), { recursive: true });
    writeFileSync(path.join(folder, name), text);
  }
  const { status } = spawnSync(process.execPath, ['-e', BUILD], { cwd: folder });
  const page = readFileSync(path.join(folder, 'dist/web/index.html'), 'utf8');
  rmSync(folder, { recursive: true });
  expect([status, page]).toEqual([0, '<script src="/new.js"></script>']);
});
