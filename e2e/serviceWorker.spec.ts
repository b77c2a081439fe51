/*
 * Checks in a browser how the service worker keeps a build of the app, moves on to a newer one and
 * gives up on a faulty one. Apart from the last test, which opens the real app, the tests make
 * small builds around the real page and worker and serve them from a server of their own. They
 * then change that server's state object to deploy, break or slow it, and the handler reads the
 * change at the next request. The page's title tells which build opened, and the list of asked
 * paths tells what the browser fetched. Wait for the worker to be active before changing the
 * server, or the first build may not be kept yet.
 */
import { createHash, randomBytes } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { HttpBindings } from '@hono/node-server';
import { expect, type Page, test } from '@playwright/test';
import { omit } from 'es-toolkit/object';
import { delay } from 'es-toolkit/promise';
import { Hono } from 'hono';
import { listen, portOf } from '../server/http/listen';
import { press } from './people';

test.use({ serviceWorkers: 'allow' });

const hash = (file: string) => `sha256-${createHash('sha256').update(file).digest('base64')}`;

/** A small build with the real page and service worker. The page's title tells its name. */
function makeBuild(name: string, laterCode = name) {
  // The name is part of the paths, so two builds share no file but the page and the worker script.
  const script = `/_expo/${name}.js`;
  const page = readFileSync('public/index.html', 'utf8');
  const files = {
    [script]: `document.title = '${name}'`,
    [`/_expo/${name}-later.js`]: laterCode,
    [`/assets/${name}.svg`]: `<svg><title>${name}</title></svg>`,
    '/': page.replace('</body>', `<script src="${script}"></script></body>`),
  };
  // The hashes are taken here, from the genuine files. A test that swaps a file afterwards leaves
  // its old hash in the worker, and that is how a wrong answer can be noticed.
  const hashes = Object.entries(files).map(([path, file]) => [path, hash(file)]);
  // This is source text and not plain JSON, because JSON can't hold a regular expression. The dot
  // stands for the leading slash, so '/inbox' matches.
  const values = `{ BUILD: '${script}', FILES: ${JSON.stringify(Object.fromEntries(hashes))}, SERVER_PATHS: /^.inbox/ }`;
  const worker = readFileSync('public/serviceWorker.js', 'utf8');
  // The values become globals before the worker's own code runs. They differ between builds, so
  // the browser sees a changed script and installs a new worker.
  return { ...files, '/serviceWorker.js': `Object.assign(self, ${values});${worker}` };
}

type Answers = Record<string, string>;

/** A server of one build at a time, which answers unknown paths with 404. */
async function startServer(build: Answers) {
  // Tests write to this same object, as Object.assign below returns it and makes no copy.
  const state = { build, isDown: false, delayMs: 0, asked: [] as string[], mostAtOnce: 0 };
  let underWay = 0;
  const app = new Hono<{ Bindings: HttpBindings }>().get('*', async (c) => {
    const { path } = c.req;
    state.asked.push(path);
    // Breaking the connection makes the fetch itself fail, as with a server that is gone. An error
    // status would still count as an answer.
    if (state.isDown) c.env.incoming.socket.destroy();
    const file = state.build[path];
    if (file) underWay++;
    // Measured before the delay, while earlier requests still wait in theirs. Unknown paths are
    // not counted.
    state.mostAtOnce = Math.max(state.mostAtOnce, underWay);
    await delay(state.delayMs);
    if (file) underWay--;
    const textType = file?.startsWith('<svg') ? 'image/svg+xml' : 'text/html';
    // A page put in the place of a script is sent as HTML, the way a sign-in page of a network
    // would arrive.
    const isScript = path.endsWith('.js') && !file?.startsWith('<');
    const type = isScript ? 'text/javascript' : textType;
    return file === undefined ? c.notFound() : c.body(file, 200, { 'Content-Type': type });
  });
  // Port 0 lets the system pick a free one, so tests can run side by side.
  const server = await listen(app as unknown as Hono, 0);
  return Object.assign(state, { address: `http://127.0.0.1:${portOf(server)}` });
}

/** Waits until the service worker of the page's build is active. */
const kept = (page: Page) => page.evaluate(() => navigator.serviceWorker.ready);

/** Reloads until the page of this build opens, which takes a start while it is being kept. */
const expectAfterReloads = (page: Page, name: string) =>
  expect(async () => {
    // Now and then Chrome leaves a reload hanging while one service worker replaces another.
    await page.reload({ timeout: 5000 });
    // It looks for a new one up to two seconds after a reload, unless the next reload comes first.
    await expect(page).toHaveTitle(name, { timeout: 3000 });
  }).toPass();

/**
 * The fetch runs inside the page, so it passes through the service worker that controls it.
 */
const load = (page: Page, path: string) =>
  page.evaluate(async (url) => (await fetch(url)).text(), path);

test('a kept build opens without the server, except for the pages of the server', async ({
  page,
}) => {
  const server = await startServer({ ...makeBuild('first'), '/inbox': '<title>Inbox</title>' });
  await page.goto(server.address);
  await kept(page);

  server.isDown = true;
  // The build has no file for this path, so the title shows that the worker answers such a visit
  // with the page it kept.
  await page.goto(`${server.address}/payment_requests/1?orderStatusId=100`);
  await expect(page).toHaveTitle('first');
  expect(await load(page, '/_expo/first-later.js')).toBe('first');
  // Chrome keeps the compiled code only of the server's own response, not of a new one.
  const kind = () => page.evaluate(async () => (await caches.match('/_expo/first.js'))?.type);
  // A same-origin response from the network is 'basic', while one built with new Response() is
  // 'default'.
  expect(await kind()).toBe('basic');

  server.isDown = false;
  // The worker has to leave this path to the server. Its kept page would give the title 'first'.
  await page.goto(`${server.address}/inbox`);
  await expect(page).toHaveTitle('Inbox');
});

const otherPage = '<title>Other project</title>';

// The cases differ in what the browser gets when it asks for the worker script again: a 404 or an
// HTML page.
for (const [habit, answers] of Object.entries<Answers>({
  'answers unknown paths with 404': {},
  'answers every path with its page': { '/serviceWorker.js': otherPage },
})) {
  test(`another project that gets the port and ${habit} opens at once`, async ({ page }) => {
    const server = await startServer(makeBuild('first'));
    await page.goto(server.address);
    await kept(page);

    // The address stays the same, so the worker of the first build still controls it when the
    // other project opens.
    server.build = { '/': otherPage, ...answers };
    await page.goto(server.address);
    await expect(page).toHaveTitle('Other project');
    expect(await page.evaluate(() => caches.keys())).toEqual([]);
    const registrations = () =>
      page.evaluate(async () => (await navigator.serviceWorker.getRegistrations()).length);
    // The caches must be gone by the time the title shows, but the registration may take a little
    // longer, so it is polled.
    await expect.poll(registrations).toBe(0);
  });
}

test('a build is downloaded one file at a time, to leave a slow line to the app', async ({
  page,
}) => {
  const server = await startServer(makeBuild('first'));
  // Without a delay, requests made together could finish too quickly to be seen overlapping.
  server.delayMs = 50;
  await page.goto(server.address);
  await kept(page);
  expect(server.mostAtOnce).toBe(1);
});

/** Waits until the browser has given up keeping a new build. */
const expectGivenUp = (page: Page) => {
  const isInstalling = () =>
    page.evaluate(async () => {
      const registration = await navigator.serviceWorker.getRegistration();
      // A new worker that is active gives false too, and so does an install that has not begun.
      // Wait first until the faulty file was asked for, and check afterwards which build opens.
      return Boolean(registration?.installing ?? registration?.waiting);
    });
  return expect.poll(isInstalling).toBe(false);
};

test('an interrupted download goes on at the next visit', async ({ page }) => {
  const server = await startServer(makeBuild('first'));
  await page.goto(server.address);
  await kept(page);

  const second: Answers = makeBuild('second');
  // The worker of the second build still lists the picture, which now gets a 404.
  server.build = omit(second, ['/assets/second.svg']);
  await page.reload();
  await expect.poll(() => server.asked).toContain('/assets/second.svg');
  await expectGivenUp(page);

  server.build = second;
  // Emptied so that the checks below see just the second attempt. The later script was kept by the
  // first one and must not be fetched again.
  server.asked = [];
  await expectAfterReloads(page, 'second');
  expect(server.asked).toContain('/assets/second.svg');
  expect(server.asked).not.toContain('/_expo/second-later.js');
});

const signInPage = '<h1>Welcome to our hotel</h1>';

for (const [fault, answers] of Object.entries<Answers>({
  'a later script is answered with a sign-in page': { '/_expo/second-later.js': signInPage },
  'a picture is answered with a sign-in page': { '/assets/second.svg': signInPage },
  'its page is answered with a sign-in page': { '/': signInPage },
  'the server still sends the page before': { '/': makeBuild('first')['/'] },
})) {
  test(`a new build does not open while ${fault}`, async ({ page }) => {
    const server = await startServer(makeBuild('first'));
    await page.goto(server.address);
    await kept(page);

    server.build = { ...makeBuild('second'), ...answers };
    server.asked = [];
    await page.reload();
    // The one key of the answers is the path that is wrong in this case.
    const [path] = Object.keys(answers);
    await expect.poll(() => server.asked).toContain(path);
    await expectGivenUp(page);
    await page.reload();
    await expect(page).toHaveTitle('first');

    server.build = makeBuild('second');
    await expectAfterReloads(page, 'second');
  });
}

test('a new build opens although the network recompresses its pictures', async ({ page }) => {
  const server = await startServer(makeBuild('first'));
  await page.goto(server.address);
  await kept(page);

  // The bytes no longer fit the hash, but the answer is still an image. In the test above, the
  // sign-in page in the same place arrives as HTML and holds the build back.
  server.build = { ...makeBuild('second'), '/assets/second.svg': '<svg/>' };
  await expectAfterReloads(page, 'second');
  server.isDown = true;
  expect(await load(page, '/assets/second.svg')).toBe('<svg/>');
});

test('a tab of the build before still loads its other files', async ({ page, context }) => {
  const server = await startServer(makeBuild('first'));
  await page.goto(server.address);
  await kept(page);
  const reloaded = await context.newPage();
  await reloaded.goto(server.address);

  server.build = makeBuild('second');
  await expectAfterReloads(reloaded, 'second');
  // The server has dropped this file, so it can only come from what was kept for the open tab.
  expect(await load(page, '/_expo/first-later.js')).toBe('first');

  server.build = makeBuild('third');
  await expectAfterReloads(reloaded, 'third');
  // Three builds have been kept by now, and two caches may remain, so old builds don't pile up.
  await expect.poll(() => page.evaluate(async () => (await caches.keys()).length)).toBe(2);
});

test('without room for a new build, it opens from the server', async ({ page, context }) => {
  const server = await startServer(makeBuild('first'));
  await page.goto(server.address);
  await kept(page);

  const devTools = await context.newCDPSession(page);
  const quota = { origin: server.address, quotaSize: 1_000_000 };
  await devTools.send('Storage.overrideQuotaForOrigin', quota);
  // As hex, the million bytes become two million characters, twice the quota. They are random, so
  // compression can't bring them far below a million either.
  server.build = makeBuild('second', randomBytes(1_000_000).toString('hex'));
  await expectAfterReloads(page, 'second');
});

test('the whole app is there offline, also in a language that was never open', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  await kept(page);

  await context.setOffline(true);
  // The script runs at the next load, so the worker was installed while the page was still in its
  // first language.
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'languages', { value: ['nl-NL'] });
  });
  await page.reload();
  await press(page, 'Inloggen');
  await expect(page.getByRole('textbox', { name: 'Wachtwoord' })).toBeVisible();
});
