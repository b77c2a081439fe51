import { BARE_APP, firstListRow, STORE_PAGE } from './devices.mjs';
import { makeLists } from './heavyUser.ts';
import { compare, slowed } from './measure.mjs';

const RUNS = 7;

const timeStart =
  (page, address = '/') =>
  async () => {
    const ms = await slowed(page, async () => {
      await page.goto(address, { waitUntil: 'commit' });
      return firstListRow(page);
    });
    // Closes the app, so that it doesn't work while the other one is timed.
    await page.goto(STORE_PAGE);
    return ms;
  };

/** The time from opening the app to the first rows of the lists tab. */
export async function listsTab(openDevice) {
  const lists = makeLists([1000, ...Array(199).fill(15)]);
  const heavy = await openDevice({ isSignedIn: true, lists });
  const demo = await openDevice({ isSignedIn: true });
  return [
    {
      work: 'first rows of 200 lists with 4,000 items, against the demo household',
      limit: 1.35,
      ...(await compare(RUNS, timeStart(heavy), timeStart(demo))),
    },
    {
      work: 'first rows of the demo household, against an app of the same libraries alone',
      limit: 2.4,
      ...(await compare(RUNS, timeStart(demo), timeStart(demo, BARE_APP))),
    },
  ];
}
