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
 * Presses a button, and resolves to the milliseconds until a frame shows an element that matches the
 * selector `shows` and contains `text`.
 */
export const timePress = (button, shown) =>
  button.evaluate(async (element, { shows, text }) => {
    const isShown = () =>
      [...document.querySelectorAll(shows)].some(
        (match) =>
          match.textContent.includes(text) &&
          match.checkVisibility({ opacityProperty: true, visibilityProperty: true }),
      );
    const start = performance.now();
    element.click();
    do await new Promise(requestAnimationFrame);
    while (!isShown());
    return performance.now() - start;
  }, shown);

/** The median of the figures that `measure` gives. A first run warms up and doesn't count. */
export async function medianOf(runs, measure) {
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
