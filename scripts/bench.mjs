import { chromium } from '@playwright/test';
import { changes } from './bench/changes.mjs';
import { startDevices } from './bench/devices.mjs';
import { listScreen } from './bench/listScreen.mjs';
import { listsTab } from './bench/listsTab.mjs';
import { presses } from './bench/presses.mjs';
import { readBack } from './bench/readBack.mjs';
import { findBrowser } from './browser.mjs';
import { installPackages } from './install.mjs';

/**
 * A benchmark gets `openDevice` and returns its rows: `{ work, figure, limit, times }`.
 * `npm run bench -- changes` runs only that one.
 */
const BENCHMARKS = { changes, listsTab, listScreen, presses, readBack };

const chosen = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(BENCHMARKS);
if (!chosen.every((name) => Object.hasOwn(BENCHMARKS, name))) {
  console.error(`The benchmarks are: ${Object.keys(BENCHMARKS).join(', ')}.`);
  process.exit(1);
}

await installPackages();
const browser = await chromium.launch({ executablePath: await findBrowser() });
const rows = [];
for (const name of chosen) {
  const { openDevice, close } = await startDevices(browser);
  rows.push(...(await BENCHMARKS[name](openDevice)));
  await close();
}
await browser.close();

console.table(
  rows.map(({ work, figure, limit, times = '' }) => ({
    work,
    figure: Number(figure.toFixed(2)),
    'at most': limit,
    met: figure <= limit,
    times,
  })),
);

const missed = rows.filter(({ figure, limit }) => figure > limit);
if (missed.length > 0) {
  console.error(`Over the limit: ${missed.map(({ work }) => work).join('; ')}.`);
  process.exit(1);
}
