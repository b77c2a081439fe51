import { findBrowser } from './browser.mjs';
import { buildBrowserApp, checkFirstCodeSize } from './browserApp.mjs';
import { installPackages } from './install.mjs';
import { run } from './steps.mjs';

// `npm test src/money e2e/lists.spec.ts` runs only those tests.
const files = process.argv.slice(2);
const isAll = files.length === 0;
const browserTests = files.filter((file) => file.startsWith('e2e'));
const otherTests = files.filter((file) => !file.startsWith('e2e'));

await installPackages();
const CHROMIUM = (isAll || browserTests.length > 0) && (await findBrowser());

if (isAll) await run('node scripts/check.mjs');
if (isAll || otherTests.length > 0) await run('jest', { args: otherTests });
if (CHROMIUM) {
  await buildBrowserApp();
  checkFirstCodeSize();
  await run('playwright test', { args: browserTests, env: { CHROMIUM } });
}
