import { makeLists } from './heavyUser.ts';
import { compare, slowed } from './measure.mjs';

const RUNS = 31;

const inPage = (page, script) => () => slowed(page, () => page.evaluate(script));

/** What it costs to change one record and persist it, in a large store and in a small one. */
export async function changes(openDevice) {
  const large = await openDevice({ lists: makeLists([5000, ...Array(199).fill(15)]) });
  const small = await openDevice({ lists: makeLists([200, 0]) });
  const compareStores = (script) => compare(RUNS, inPage(large, script), inPage(small, script));
  return [
    {
      work: 'one item changes in a list of 5,000, against a store of 200 items',
      limit: 2.4,
      ...(await compareStores('bench.changeItem()')),
    },
    {
      work: 'longest task of that change, against the same store',
      limit: 2.6,
      ...(await compareStores('bench.longestTask(bench.changeItem)')),
    },
    {
      work: 'one member changes among 2,000, against 20',
      limit: 1.9,
      ...(await compareStores('bench.changeMember()')),
    },
  ];
}
