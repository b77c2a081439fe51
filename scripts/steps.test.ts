import { execFileSync, spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

// Expo's tools are slow to start on a busy machine.
jest.setTimeout(60_000);

const STEPS = pathToFileURL(path.resolve('scripts/steps.mjs'));
const running = (command: string) => [
  '-e',
  `import('${STEPS}').then(({ run }) => run('${command}'))`,
];

test('a tool gets no NODE_ENV from the shell', () => {
  const env = { ...process.env, NODE_ENV: 'production' };
  const args = running('node -p process.env.NODE_ENV');
  const { stdout } = spawnSync(process.execPath, args, { env, encoding: 'utf8' });
  expect(stdout).toBe('undefined\n');
});

test('Expo reads no settings from an `.env` file', () => {
  const project = mkdtempSync(path.join(tmpdir(), 'project-'));
  try {
    symlinkSync(path.resolve('node_modules'), path.join(project, 'node_modules'), 'junction');
    writeFileSync(path.join(project, 'package.json'), '{}');
    writeFileSync(
      path.join(project, 'app.config.js'),
      "module.exports = { name: 'app', slug: process.env.APP_ID ?? 'default' };",
    );
    writeFileSync(path.join(project, '.env'), 'APP_ID=from-file');
    const { EXPO_NO_DOTENV, ...env } = process.env;
    const options = { cwd: project, env, encoding: 'utf8' } as const;
    const { stdout } = spawnSync(process.execPath, running('expo config --json'), options);
    expect(JSON.parse(stdout).slug).toBe('default');
  } finally {
    rmSync(project, { recursive: true });
  }
});

test("Metro's cache tells settings apart that were set after Expo had read the config", () => {
  const cacheVersion = (api: string) =>
    execFileSync(process.execPath, [
      '-p',
      `require('expo/config').getConfig('.');
      process.env.API_URL = '${api}';
      require('./metro.config').cacheVersion`,
    ]).toString();
  expect(cacheVersion('https://a.example')).not.toBe(cacheVersion('https://b.example'));
});
