import { median } from 'es-toolkit/math';

/** Roughly a cheap phone against a developer's computer. */
const SLOWDOWN = 4;

/** Runs the task while the page's processor is slowed. A slowed page keeps a core busy even idle. */
export async function slowed(page, task) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const result = await task();
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await session.detach();
  return result;
}

/**
 * Resolves to the milliseconds for which the page's main thread works on the task. Other programs change
 * them less than those of the clock. Waiting, such as for an answer or a timer, doesn't count.
 */
async function timeWork(page, task) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const workedSeconds = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration').value;
  };
  const before = await workedSeconds();
  await task();
  const seconds = (await workedSeconds()) - before;
  await session.detach();
  return seconds * 1000;
}

/**
 * Presses a button, and resolves to the milliseconds of work until a frame shows an element that matches
 * the selector `shows` and contains `text`.
 */
export async function timePress(page, button, shown) {
  // Before the measurement, because the first search in a page also loads Playwright's code there.
  const element = await button.elementHandle();
  return timeWork(page, () => element.evaluate(pressAndWait, shown));
}

async function pressAndWait(element, { shows, text }) {
  const isShown = () =>
    [...document.querySelectorAll(shows)].some(
      (match) =>
        match.textContent.includes(text) &&
        match.checkVisibility({ opacityProperty: true, visibilityProperty: true }),
    );
  element.click();
  do await new Promise(requestAnimationFrame);
  while (!isShown());
}

/** Scrolls the page's longest list by 8,000 pixels. Resolves to the milliseconds of work. */
export const timeScrolling = (page) =>
  timeWork(page, () =>
    page.evaluate(async () => {
      const scroller = [...document.querySelectorAll('div')]
        .filter((view) => getComputedStyle(view).overflowY === 'auto')
        .reduce((a, b) => (a.scrollHeight > b.scrollHeight ? a : b));
      for (let step = 0; step < 100; step++) {
        scroller.scrollTop += 80;
        await new Promise(requestAnimationFrame);
      }
    }),
  );

/** The median of the figures that `measure` gives. A first run warms up and doesn't count. */
async function medianOf(runs, measure) {
  await measure();
  const figures = [];
  for (let run = 0; run < runs; run++) figures.push(await measure());
  return median(figures);
}

/**
 * Divides the milliseconds of `ours` by those of `base`. Times vary between machines and moments,
 * so the two take turns, and the figure is the median ratio of the pairs.
 */
export async function compare(runs, ours, base) {
  const pairs = [];
  const figure = await medianOf(runs, async () => {
    const pair = [await ours(), await base()];
    pairs.push(pair);
    return pair[0] / pair[1];
  });
  const ms = (side) => median(pairs.slice(1).map((pair) => pair[side])).toFixed(1);
  return { figure, times: `${ms(0)} ms / ${ms(1)} ms` };
}
