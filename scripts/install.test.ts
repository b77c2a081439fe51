import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

const INSTALL = `import('${pathToFileURL('scripts/install.mjs')}').then((it) => it.installPackages())`;

test('an installation that npm broke off is made again at the next start', () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'install-'));
  const write = (name: string, text: string) =>
    writeFileSync(path.join(folder, name), text, { mode: 0o755 });
  /** An `npm` that runs this and reports success. */
  const fakeNpm = (command: string) => {
    write('npm', `#!/bin/sh\n${command}\nexit 0`);
    write('npm.cmd', `@${command}\n@exit 0`);
  };
  const env = { ...process.env, PATH: folder + path.delimiter + process.env.PATH };
  const start = () => spawnSync(process.execPath, ['-e', INSTALL], { cwd: folder, env }).status;

  write('package-lock.json', '{}');
  fakeNpm('mkdir node_modules');
  expect([start(), start()]).toEqual([1, 1]);
  fakeNpm('echo {} > node_modules/.package-lock.json');
  expect(start()).toBe(0);
  rmSync(folder, { recursive: true });
});
