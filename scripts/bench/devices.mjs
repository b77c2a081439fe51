import { mkdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { once } from 'es-toolkit/function';
import { signIn } from '../../e2e/people.ts';
import { createApp } from '../../server/app.ts';
import { DEMO_SIGN_IN, fillWithHousehold } from '../../server/demo/household.ts';
import { listen, portOf } from '../../server/http/listen.ts';
import { browserApp } from '../../server/pages/browserApp.ts';
import { emptyDatabase } from '../../server/store/database.ts';
import { BROWSER_APP, buildBrowserApp } from '../browserApp.mjs';
import { runQuietly } from '../steps.mjs';
import { addHeavyUser } from './heavyUser.ts';

const FOLDER = 'dist/bench';

// The service worker leaves paths under /test to the server.

/** An empty page with the app's store and without its screens: `window.bench` of storePage.ts. */
export const STORE_PAGE = '/test/storePage.ts';

/** An app of libraries alone, to compare ours with. */
export const BARE_APP = '/test/bareApp.tsx';

const PAGE = `<!doctype html>
  <link rel="icon" href="data:,">
  <style>#root { position: fixed; inset: 0; display: flex }</style>
  <div id="root"></div>`;

const buildPages = once(async () => {
  mkdirSync(FOLDER, { recursive: true });
  const scripts = {};
  for (const page of [STORE_PAGE, BARE_APP]) {
    const file = path.basename(page);
    const output = `${FOLDER}/${file}.js`;
    const isBuilt = await runQuietly(
      `Building ${file}`,
      `expo export:embed --platform web --dev false --entry-file scripts/bench/${file} --bundle-output ${output}`,
    );
    if (!isBuilt) process.exit(1);
    scripts[page] = readFileSync(output, 'utf8');
  }
  return scripts;
});

/** Starts a local server with the demo household, for browsers that each have their own storage. */
export async function startDevices(browser) {
  const scripts = await buildPages();
  const database = emptyDatabase();
  await fillWithHousehold(database);
  const app = createApp(database);
  for (const [page, script] of Object.entries(scripts)) {
    app.get(page, (c) => c.html(`${PAGE}<script src="${page}.js"></script>`));
    app.get(`${page}.js`, (c) => c.body(script, 200, { 'Content-Type': 'text/javascript' }));
  }
  app.route('/', browserApp(BROWSER_APP));
  const server = await listen(app, 0);

  /**
   * Resolves to a page that shows `STORE_PAGE`, with `lists` (from `makeLists`) in its storage. If
   * `isSignedIn`, it can go to the app: as the owner of these lists, or else as the demo user.
   */
  async function openDevice({ lists, isSignedIn = false }) {
    const page = await browser.newPage({
      baseURL: `http://127.0.0.1:${portOf(server)}`,
      viewport: { width: 390, height: 844 },
      locale: 'en-GB',
    });
    if (isSignedIn) {
      await buildBrowserApp();
      await signIn(page, lists ? await addHeavyUser(database, lists) : DEMO_SIGN_IN);
      await firstListRow(page);
      // The app persists the lists after a pause.
      await page.waitForTimeout(3000);
    }
    await page.goto(STORE_PAGE);
    // As text, because Playwright takes minutes to pass this many objects.
    if (lists) await page.evaluate((text) => bench.fill(JSON.parse(text)), JSON.stringify(lists));
    return page;
  }

  async function close() {
    for (const context of browser.contexts()) await context.close();
    server.close();
  }

  return { openDevice, close };
}

/**
 * Waits until the lists tab shows a row, which the splash screen no longer covers. Resolves to the
 * milliseconds since the page began to load.
 */
export async function firstListRow(page) {
  const shown = await page.waitForFunction(
    () =>
      !document.getElementById('splash') &&
      [...document.querySelectorAll('[role="button"]')].some(({ textContent }) =>
        textContent.includes('My balance'),
      ) &&
      performance.now(),
  );
  return shown.jsonValue();
}
