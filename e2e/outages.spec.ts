import { readFileSync } from 'node:fs';
import path from 'node:path';
import type { HttpBindings } from '@hono/node-server';
import { expect, type Page, test } from '@playwright/test';
import { Hono } from 'hono';
import { listen, portOf } from '../server/http/listen';
import { browserApp } from '../server/pages/browserApp';

const { E2E_APP = 'dist/web' } = process.env;

type Outage = 'is down' | 'answers 502' | 'hangs';

/** A server of the built app alone, which can fail and release a new build. */
async function startServer() {
  const page = readFileSync(path.join(E2E_APP, 'index.html'), 'utf8');
  const [script = ''] = page.match(/\/_expo\/[^"]+/) ?? [];
  const newScript = `/_expo/static/js/web/index-${'0'.repeat(32)}.js`;
  const state = { hasNewBuild: false, outage: undefined as Outage | undefined, failing: /^/ };

  const app = new Hono<{ Bindings: HttpBindings }>()
    .use(async (c, next) => {
      const outage = state.failing.test(c.req.path) ? state.outage : undefined;
      if (outage === 'is down') c.env.incoming.socket.destroy();
      if (outage === 'hangs') await new Promise(() => undefined);
      if (outage) return c.text('Bad gateway', 502);
      await next();
    })
    .get(newScript, (c) => {
      const code = readFileSync(path.join(E2E_APP, script), 'utf8');
      return c.body(`document.documentElement.id = 'new';${code}`, 200, {
        'Content-Type': 'text/javascript',
      });
    })
    .get('/', (c) => c.html(state.hasNewBuild ? page.replace(script, newScript) : page))
    .route('/', browserApp(E2E_APP));
  const server = await listen(app as unknown as Hono, 0);
  return Object.assign(state, { address: `http://127.0.0.1:${portOf(server)}` });
}

async function open(page: Page, address: string, build: 'first' | 'new') {
  await page.goto(address);
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  await expect(page.locator('html#new')).toHaveCount(build === 'new' ? 1 : 0);
}

test('the app opens while its server fails, and a new build once it can start', async ({
  page,
}) => {
  const server = await startServer();
  await open(page, server.address, 'first');
  await page.evaluate(() => navigator.serviceWorker.ready);
  await expect.poll(() => page.evaluate(() => caches.match('/').then(Boolean))).toBe(true);

  for (const outage of ['is down', 'answers 502', 'hangs'] as const) {
    await test.step(`while the server ${outage}`, async () => {
      server.outage = outage;
      await open(page, server.address, 'first');
    });
  }
  await test.step('while the script of a new build does not arrive', async () => {
    server.hasNewBuild = true;
    server.failing = /\.js$/;
    await open(page, server.address, 'first');
  });
  await test.step('with the new build as soon as its script arrives', async () => {
    server.outage = undefined;
    await open(page, server.address, 'new');
    server.outage = 'is down';
    server.failing = /^/;
    await open(page, server.address, 'new');
  });
});
