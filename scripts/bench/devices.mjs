import { mkdirSync, readFileSync } from 'node:fs';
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

/** An empty page with the app's store and without its screens: `window.bench` of storePage.ts. */
export const STORE_PAGE = '/bench';

const buildStorePage = once(async () => {
  mkdirSync(FOLDER, { recursive: true });
  const isBuilt = await runQuietly(
    'Building the benchmark',
    `npx expo export:embed --platform web --dev false --entry-file scripts/bench/storePage.ts --bundle-output ${FOLDER}/storePage.js`,
  );
  if (!isBuilt) process.exit(1);
  return readFileSync(`${FOLDER}/storePage.js`, 'utf8');
});

/** Starts a local server with the demo household, for browsers that each have their own storage. */
export async function startDevices(browser) {
  const script = await buildStorePage();
  const database = emptyDatabase();
  await fillWithHousehold(database);
  const app = createApp(database)
    .get(STORE_PAGE, (c) =>
      c.html(`<link rel="icon" href="data:,"><script src="${STORE_PAGE}.js"></script>`),
    )
    .get(`${STORE_PAGE}.js`, (c) => c.body(script, 200, { 'Content-Type': 'text/javascript' }))
    .route('/', browserApp(BROWSER_APP));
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

/** Waits for a button with this text. Resolves to the milliseconds since the page began to load. */
async function shownAfter(page, text) {
  const shown = await page.waitForFunction(
    (text) =>
      [...document.querySelectorAll('[role="button"]')].some(({ textContent }) =>
        textContent.includes(text),
      ) && performance.now(),
    text,
  );
  return shown.jsonValue();
}

export const firstListRow = (page) => shownAfter(page, 'My balance');
