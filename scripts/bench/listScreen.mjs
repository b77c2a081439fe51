import { makeLists } from './heavyUser.ts';
import { compare, timeScrolling } from './measure.mjs';
import { openBareList, openList } from './presses.mjs';

const RUNS = 15;

/** Opening and scrolling a list with many stored items. */
export async function listScreen(openDevice) {
  const lists = makeLists([5000, 15]);
  const [long, short] = lists.map(({ items }) => items);
  // The app stores items in the order in which the server pages them: the latest day first.
  long.sort((a, b) => b.expense.payed_on.localeCompare(a.expense.payed_on));
  // With the same days, both lists show the same rows first.
  short.forEach(({ expense }, index) => {
    expense.payed_on = long[index].expense.payed_on;
  });
  const page = await openDevice({ isSignedIn: true, lists });
  // A changed first page would replace the stored items, and this device has no ETag for them.
  await page.route('**/list_items?*', (route) => route.fulfill({ status: 304 }));

  const scrollAfter = (open, name) => async () => {
    await open(page, name);
    await page.waitForTimeout(1000);
    return timeScrolling(page);
  };

  return [
    {
      work: 'first rows of a list with 5,000 items, against one with 15',
      limit: 1.35,
      ...(await compare(
        RUNS,
        () => openList(page, 'List 0'),
        () => openList(page, 'List 1'),
      )),
    },
    {
      work: 'scrolling 5,000 items, against as many rows in an app of the same libraries alone',
      limit: 2.4,
      ...(await compare(
        RUNS,
        scrollAfter(openList, 'List 0'),
        scrollAfter(openBareList, 'Canal Street 12'),
      )),
    },
  ];
}
