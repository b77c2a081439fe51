import { firstListRow } from './devices.mjs';
import { medianOf, slowed, timePress } from './measure.mjs';

const RUNS = 7;

/** Starts the app anew, so that nothing is memoised, and presses a list. Resolves to the time. */
export async function openList(page, name) {
  await page.goto('/');
  await firstListRow(page);
  // Lets the lists tab finish its own work, and the code of the later screens load.
  await page.waitForTimeout(2500);
  const list = page.getByRole('button', { name }).first();
  const item = { shows: '[role="tabpanel"] [role="button"]', text: 'Paid by' };
  return slowed(page, () => timePress(list, item));
}

async function openEditor(page) {
  await openList(page, 'My balance');
  await page.waitForTimeout(1000);
  const add = page.getByRole('button', { name: 'Add transaction' });
  return slowed(page, () => timePress(add, { shows: 'input', text: '' }));
}

/** The times from a press to the screen that it opens. */
export async function presses(openDevice) {
  const page = await openDevice({ isSignedIn: true });
  await openList(page, 'My balance');
  // The app persists the list after a pause. Only a stored one opens without a request.
  await page.waitForTimeout(3000);
  return [
    {
      work: 'press on a list to its rows, in ms',
      limit: 350,
      figure: await medianOf(RUNS, () => openList(page, 'My balance')),
    },
    {
      work: 'press on the add button to the form, in ms',
      limit: 300,
      figure: await medianOf(RUNS, () => openEditor(page)),
    },
  ];
}
