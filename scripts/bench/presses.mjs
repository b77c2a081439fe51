import { BARE_APP, firstListRow } from './devices.mjs';
import { compare, timePress } from './measure.mjs';

const RUNS = 15;

/** Starts the app anew, so that nothing is memoised, and presses a list. Resolves to the milliseconds of work. */
export async function openList(page, name) {
  await page.goto('/');
  await firstListRow(page);
  // Lets the lists tab finish its own work, and the code of the later screens load.
  await page.waitForTimeout(2500);
  const list = page.getByRole('button', { name }).first();
  return timePress(page, list, { shows: '[role="tabpanel"] [role="button"]', text: 'Paid by' });
}

async function openEditor(page) {
  await openList(page, 'My balance');
  await page.waitForTimeout(1000);
  const add = page.getByRole('button', { name: 'Add transaction' });
  return timePress(page, add, { shows: 'input', text: '' });
}

/** The same press on a list in `BARE_APP`. */
export async function openBareList(page, name) {
  await page.goto(BARE_APP);
  await firstListRow(page);
  await page.waitForTimeout(1000);
  return timePress(page, page.getByText(name), { shows: '[role="button"]', text: 'Paid by' });
}

/** What it costs to open a screen with a press. */
export async function presses(openDevice) {
  const page = await openDevice({ isSignedIn: true });
  await openList(page, 'My balance');
  // The app persists the list after a pause. Only a stored one opens without a request.
  await page.waitForTimeout(3000);
  const openBare = () => openBareList(page, 'Lisbon');
  return [
    {
      work: 'press on a list to its rows, against an app of the same libraries alone',
      limit: 2.8,
      ...(await compare(RUNS, () => openList(page, 'My balance'), openBare)),
    },
    {
      work: 'press on the add button to the form, against a list in that app',
      limit: 1.9,
      ...(await compare(RUNS, () => openEditor(page), openBare)),
    },
  ];
}
