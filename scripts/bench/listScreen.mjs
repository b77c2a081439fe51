import { makeLists } from './heavyUser.ts';
import { compare, medianOf, slowed } from './measure.mjs';
import { openList } from './presses.mjs';

const RUNS = 7;

/** A fast flick, in pixels per second. */
const SCROLL_SPEED = 2400;
const SCROLL_DISTANCE = 8000;

/** The browser draws at this pace, so the time between two frames is a multiple of it. */
const FRAME_MS = 1000 / 60;

/** Scrolls the open list. Resolves to the longest time between two frames. */
function longestFrame([speed, distance]) {
  const scroller = [...document.querySelectorAll('[role="tabpanel"] div')].find(
    (view) => view.scrollHeight > view.clientHeight && getComputedStyle(view).overflowY === 'auto',
  );
  const end = scroller.scrollTop + distance;
  let longest = 0;
  let last;
  const deadline = performance.now() + 30_000;
  return new Promise((resolve, reject) => {
    requestAnimationFrame(function step(now) {
      const ms = now - (last ?? now);
      last = now;
      longest = Math.max(longest, ms);
      scroller.scrollTop += (speed * ms) / 1000;
      if (scroller.scrollTop >= end) resolve(longest);
      else if (now > deadline) reject(new Error('The list ended early.'));
      else requestAnimationFrame(step);
    });
  });
}

/** Opening and scrolling a list with many stored items. */
export async function listScreen(openDevice) {
  const lists = makeLists([5000, 15]);
  // The app stores items in the order in which the server pages them: the latest day first.
  for (const { items } of lists) {
    items.sort((a, b) => b.expense.payed_on.localeCompare(a.expense.payed_on));
  }
  const page = await openDevice({ isSignedIn: true, lists });
  // A changed first page would replace the stored items, and this device has no ETag for them.
  await page.route('**/list_items?*', (route) => route.fulfill({ status: 304 }));

  const timeOpening = (name) => async () => {
    const ms = await openList(page, name);
    await page.getByRole('button', { name: 'Back' }).click();
    return ms;
  };
  const opening = await compare(RUNS, timeOpening('List 0'), timeOpening('List 1'));

  await openList(page, 'List 0');
  const frame = await medianOf(RUNS, () =>
    slowed(page, () => page.evaluate(longestFrame, [SCROLL_SPEED, SCROLL_DISTANCE])),
  );

  return [
    { work: 'first rows of a list with 5,000 items, against one with 15', limit: 1.35, ...opening },
    {
      work: 'longest wait for a frame while scrolling 5,000 items, in frames',
      // With a fourth, the page was blocked for more than 50 ms.
      limit: 3,
      figure: Math.round(frame / FRAME_MS),
      times: `${frame.toFixed(1)} ms`,
    },
  ];
}
