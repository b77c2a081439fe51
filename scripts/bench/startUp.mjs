import { createApp } from '../../server/app.ts';
import { listen, portOf } from '../../server/http/listen.ts';
import { browserApp, compressScripts } from '../../server/pages/browserApp.ts';
import { emptyDatabase } from '../../server/store/database.ts';
import { BROWSER_APP, buildBrowserApp } from '../browserApp.mjs';

const RUNS = 5;

/** Measures the time to the first screen with an empty cache, and the size of its scripts. */
export async function measureStartUp(browser) {
  await buildBrowserApp();
  await compressScripts(BROWSER_APP);
  const server = await listen(createApp(emptyDatabase()).route('/', browserApp(BROWSER_APP)), 0);
  const address = `http://localhost:${portOf(server)}`;
  const starts = [];
  for (let run = 0; run < RUNS; run++) starts.push(await open(browser, address));
  server.close();

  starts.sort((a, b) => a.ms - b.ms);
  const { kilobytes, sent, ...times } = starts[Math.floor(RUNS / 2)];
  return {
    what: `first screen with ${kilobytes} kB of code, ${sent} kB compressed`,
    baseline: 'to load and read the same code without running it',
    ...times,
  };
}

async function open(browser, address) {
  const context = await browser.newContext();
  const page = await context.newPage();
  await page.goto(address, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(
    () => document.querySelector('[role="button"]') && performance.now(),
  );
  const ms = await shown.jsonValue();
  const start = await page.evaluate(async (end) => {
    const scripts = performance
      .getEntriesByType('resource')
      .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd < end);
    const kilobytes = (key) =>
      Math.round(scripts.reduce((sum, script) => sum + script[key], 0) / 1000);
    const before = performance.now();
    await Promise.all(
      scripts.map(
        async ({ name }) => new Function(await (await fetch(name, { cache: 'reload' })).text()),
      ),
    );
    return {
      baselineMs: performance.now() - before,
      kilobytes: kilobytes('decodedBodySize'),
      sent: kilobytes('encodedBodySize'),
    };
  }, ms);
  await context.close();
  return { ms, ...start };
}
