import { spawnSync } from 'node:child_process';

const RUN = "import('./scripts/steps.mjs').then(({ run }) => run('node -p process.env.NODE_ENV'))";

test('a tool gets no NODE_ENV from the shell', () => {
  const env = { ...process.env, NODE_ENV: 'production' };
  const { stdout } = spawnSync(process.execPath, ['-e', RUN], { env, encoding: 'utf8' });
  expect(stdout).toBe('undefined\n');
});
