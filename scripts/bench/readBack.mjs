import { makeLists } from './heavyUser.ts';
import { compare, slowed } from './measure.mjs';

const RUNS = 7;

/** What restoring the state costs beyond the work that can't be avoided. */
export async function readBack(openDevice) {
  const page = await openDevice({ lists: makeLists([5000, ...Array(200).fill(75)]) });
  // A reload frees the state of the run before, and leaves the code as cold as at a real start.
  const inNewPage = (prepare) => async () => {
    await page.reload();
    const task = await page.evaluateHandle(prepare);
    // After the preparation, so that neither side collects its garbage or finds the heap grown.
    await page.requestGC();
    return slowed(page, () => task.evaluate((time) => time()));
  };
  return [
    {
      work: 'reading back 20,000 items, against decrypting and parsing alone',
      limit: 1.6,
      ...(await compare(
        RUNS,
        inNewPage('bench.prepareReadBack()'),
        inNewPage('bench.prepareBareRead()'),
      )),
    },
  ];
}
