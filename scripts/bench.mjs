import { mkdirSync, readFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { heavyUser } from './bench/heavyUser.ts';
import { measureStartUp } from './bench/startUp.mjs';
import { findBrowser } from './browser.mjs';
import { installPackages } from './install.mjs';
import { runQuietly } from './steps.mjs';

const FOLDER = 'dist/bench';
// All requests to it are intercepted. localhost is a secure context, which Web Crypto needs.
const ORIGIN = 'http://localhost';

/** Benchmarks the app's real store code with a heavy user's data, in a real browser. */
async function measureStore(browser) {
  mkdirSync(FOLDER, { recursive: true });
  const isBuilt = await runQuietly(
    'Building the benchmark',
    `npx expo export:embed --platform web --dev false --entry-file scripts/bench/page.ts --bundle-output ${FOLDER}/page.js`,
  );
  if (!isBuilt) process.exit(1);

  const page = await browser.newPage();
  await page.route(`${ORIGIN}/**`, (route) => {
    const isData = route.request().url().endsWith('/heavyUser.json');
    return route.fulfill(isData ? { json: heavyUser } : { contentType: 'text/html', body: '' });
  });
  await page.goto(ORIGIN);
  await page.addScriptTag({ content: readFileSync(`${FOLDER}/page.js`, 'utf8') });
  return page.evaluate('measureStore()');
}

await installPackages();
const browser = await chromium.launch({ executablePath: await findBrowser() });
const rows = [await measureStartUp(browser), ...(await measureStore(browser))];
await browser.close();

// Absolute times vary between machines, so compare each with its baseline from the same run.
console.table(
  rows.map(({ what, ms, baseline, baselineMs }) => ({
    what,
    ms: ms.toFixed(1),
    baseline: `${baselineMs.toFixed(1)} ms ${baseline}`,
  })),
);
