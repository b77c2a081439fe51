import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { createApp } from '../app';
import { emptyDatabase } from '../store/database';
import { makeControls } from '../testing/controls';
import { browserApp } from './browserApp';

const SERVER_PATHS = require('../../scripts/serverPaths');

const hash = '0123456789abcdef'.repeat(2);
const folder = mkdtempSync(path.join(tmpdir(), 'app-'));
for (const file of ['index.html', `code-${hash}.js`, `icon.${hash}@2x.png`]) {
  writeFileSync(path.join(folder, file), file);
}

test.each([
  ['/', 200, 'no-cache'],
  ['/lists/1', 200, 'no-cache'],
  [`/code-${hash}.js`, 200, 'max-age=31536000, immutable'],
  [`/icon.${hash}@2x.png`, 200, 'max-age=31536000, immutable'],
  [`/older-${hash}.js`, 404, 'no-cache'],
])('%s is answered with %i and Cache-Control "%s"', async (address, status, cacheControl) => {
  const answer = await browserApp(folder).request(address);
  expect(answer.status).toBe(status);
  expect(answer.headers.get('Cache-Control')).toBe(cacheControl);
});

test('the service worker leaves every route of the server to it', () => {
  const { routes } = createApp(emptyDatabase(), { controls: makeControls() });
  const others = routes.filter((route) => !SERVER_PATHS.test(route.path));
  expect(new Set(others.map((route) => route.path))).toEqual(new Set(['/*']));
});
