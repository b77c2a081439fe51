/*
 * Checks how the sheets that slide in over a screen open, close, take and return the focus, and
 * cover the page. The tests use the demo data or a new trip, and open a sheet by mouse or keyboard
 * as a user would. A few of them press at moments that Playwright's own waiting would normally
 * avoid, such as during the slide or before the sheet is drawn.
 */
import { expect, type Page, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import { openNewTrip } from './editor';
import { press, row, signIn, tab } from './people';

const waysOut: Record<string, (page: Page) => unknown> = {
  'the Cancel button': (page) => press(page, 'Cancel'),
  'the Escape key': (page) => page.keyboard.press('Escape'),
  'the back button': (page) => page.goBack(),
  'a click on the backdrop': (page) => page.mouse.click(200, 50),
  'a downward drag on one of its buttons': async (page) => {
    // The drag begins on a button, so letting go must close the sheet and not press that button.
    // The steps produce moves in between, as a finger would.
    await page.getByRole('dialog').getByRole('button').first().hover();
    await page.mouse.down();
    await page.mouse.move(200, 840, { steps: 5 });
    await page.mouse.up();
  },
};

test('a sheet closes without leaving the screen', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  const list = page.getByRole('button', { name: /My balance/ }).first();
  // The ways are tried one after another on the same page, so each has to leave the list screen
  // ready for the next.
  for (const [name, leave] of Object.entries(waysOut)) {
    await test.step(name, async () => {
      await list.click({ button: 'right' });
      // Waits until the sheet has slid in completely, because the backdrop click and the drag
      // depend on where it is.
      await expect(page.getByRole('button', { name: 'Cancel' })).toBeInViewport({ ratio: 1 });
      await leave(page);
      await expect(page.getByRole('dialog')).toHaveCount(0);
      // The back button in particular must close just the sheet and not leave the screen under it.
      await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
    });
  }
});

test('a double-click on the button of a sheet opens it', async ({ page, request }) => {
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  // The second click may land while the sheet is already opening, and must not close it again.
  await row(page, 'Split by').dblclick();
  await expect(page.getByRole('radio', { name: 'Percentages' })).toBeInViewport({ ratio: 1 });
});

test('an option can be pressed while its sheet is still sliding in', async ({ page, request }) => {
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  await press(page, 'Split by: Shares');
  // A normal click would wait until the option stops moving. A dispatched event arrives at once,
  // in the middle of the slide.
  await page.getByRole('radio', { name: 'Percentages' }).dispatchEvent('click');
  await expect(page.getByRole('button', { name: 'Split by: Percentage' })).toBeVisible();
});

test('a sheet opened by keyboard puts the focus on its first choice', async ({ page, request }) => {
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  await row(page, 'Split by').press('Enter');
  await expect(page.getByRole('radio', { name: 'Shares' })).toBeFocused();
});

test('a sheet closed by its own button gives the focus back to what opened it', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  const list = row(page, /^Lisbon/);
  // Shift+F10 opens a context menu by keyboard. The press focuses the row first, so there is a
  // focus to give back.
  await list.press('Shift+F10');
  await press(page, 'Cancel');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(list).toBeFocused();
});

test('sheets without a title have a name for screen readers', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  const sheet = (name: string) => page.getByRole('dialog', { name, exact: true });
  await row(page, /^Board games/).click({ button: 'right' });
  await expect(sheet('Board games')).toBeVisible();
  await press(page, 'Cancel');

  await tab(page, 'Payments').click();
  await row(page, /^Sofia requests from you/).click();
  await press(page, 'Pay');
  await expect(sheet('Choose payment method')).toBeVisible();
});

test('a sheet can be closed although its part of the screen was hidden as it opened', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  await press(page, 'Add new list');
  const picture = page.getByRole('button', { name: 'Edit Picture' });
  // Looked up beforehand, so that both clicks can happen in one go inside the page.
  const toImport = await page.getByRole('radio', { name: 'Import list' }).elementHandle();
  // Both presses arrive before the sheet is drawn, as on a slow phone.
  await picture.evaluate((button: HTMLElement, radio) => {
    button.click();
    // Switching to the import hides the picture button, and with it the part of the screen that
    // the sheet belongs to.
    (radio as HTMLElement).click();
  }, toImport);
  await page.getByRole('dialog', { name: 'Photo' }).getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('radio', { name: 'Create list' }).click();
  await expect(picture).toBeVisible();
});

test('a sheet and the picture crop cover the page before they are painted', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await tab(page, 'Account').click();
  await page.evaluate(() => {
    // Runs after the dialog is in the page, and before the browser paints it.
    const observer = new MutationObserver(() => {
      for (const dialog of document.querySelectorAll('dialog')) {
        // Kept from the first time a dialog is seen, so a dialog that becomes modal later still
        // says 'false'. Just a dialog opened with showModal() matches ':modal'.
        dialog.dataset.covers ??= String(dialog.matches(':modal'));
      }
    });
    observer.observe(document, { childList: true, subtree: true });
  });
  // The wait starts before the press that opens the file chooser, so the event can't be missed.
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Edit Picture');
  await expect(page.getByRole('dialog')).toHaveAttribute('data-covers', 'true');
  await press(page, 'Choose from library');
  await (await chooser).setFiles('src/assets/img/icon.png');
  const crop = page.getByRole('dialog', { name: 'Edit Picture' });
  await expect(crop).toHaveAttribute('data-covers', 'true');
});
