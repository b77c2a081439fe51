import { makeLists } from './heavyUser.ts';
import { compare, slowed } from './measure.mjs';

const RUNS = 7;

/** What restoring the state costs beyond the work that can't be avoided. */
export async function readBack(openDevice) {
  const page = await openDevice({ lists: makeLists([5000, ...Array(200).fill(75)]) });
  // A reload frees the state of the run before, and leaves the code as cold as at a real start.
  const inNewPage = (script) => async () => {
    await page.reload();
    await page.requestGC();
    return slowed(page, () => page.evaluate(script));
  };
  return [
    {
      work: 'reading back 20,000 items, against decrypting and parsing alone',
      limit: 1.4,
      ...(await compare(RUNS, inNewPage('bench.readBack()'), inNewPage('bench.decryptAndParse()'))),
    },
  ];
}
