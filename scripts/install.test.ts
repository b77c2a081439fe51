import { spawnSync } from 'node:child_process';
import { copyFileSync, existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

const INSTALL = `import('${pathToFileURL('scripts/install.mjs')}').then((it) => it.installPackages())`;

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(path.join(tmpdir(), 'install-'));
  write('.npmrc', '');
});
afterEach(() => rmSync(folder, { recursive: true }));

const write = (name: string, text: string) =>
  writeFileSync(path.join(folder, name), text, { mode: 0o755 });

/** Installs the packages in the folder, and returns the exit code. */
const install = (settings = {}) => {
  const env = { ...process.env, ...settings };
  return spawnSync(process.execPath, ['-e', INSTALL], { cwd: folder, env }).status;
};

test('an installation that npm broke off is made again at the next start', () => {
  /** An `npm` that runs this and reports success. */
  const fakeNpm = (command: string) => {
    write('npm', `#!/bin/sh\n${command}\nexit 0`);
    write('npm.cmd', `@${command}\n@exit 0`);
  };
  const withFake = { PATH: folder + path.delimiter + process.env.PATH };

  write('package-lock.json', '{}');
  fakeNpm('mkdir node_modules');
  expect([install(withFake), install(withFake)]).toEqual([1, 1]);
  fakeNpm('echo {} > node_modules/.package-lock.json');
  expect(install(withFake)).toBe(0);
});

test('the packages for development are installed although npm is set to omit them', () => {
  const used = { dependencies: { app: 'file:app' }, devDependencies: { tool: 'file:tool' } };
  const packages = {
    '': used,
    'node_modules/app': { resolved: 'app', link: true },
    'node_modules/tool': { resolved: 'tool', link: true },
    app: {},
    tool: { dev: true },
  };
  write('package.json', JSON.stringify(used));
  write('package-lock.json', JSON.stringify({ lockfileVersion: 3, packages }));
  for (const name of ['app', 'tool']) {
    mkdirSync(path.join(folder, name));
    write(`${name}/package.json`, JSON.stringify({ name }));
  }
  const hasTool = () => existsSync(path.join(folder, 'node_modules/tool'));
  // The npm that runs the tests passes on what the project's `.npmrc` says.
  const omitting = { npm_config_omit: 'dev', npm_config_include: undefined };

  expect([install(omitting), hasTool()]).toEqual([0, false]);
  copyFileSync('.npmrc', path.join(folder, '.npmrc'));
  expect([install(omitting), hasTool()]).toEqual([0, true]);
});
