import { expect, type Page, test } from '@playwright/test';
import { itemRow, openNewTrip, saveTransaction, startTransaction } from './editor';
import { field, press } from './people';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const radio = (page: Page, name: string | RegExp) => page.getByRole('radio', { name });

async function saveAndView(page: Page, description: string) {
  await press(page, 'Split equally');
  await saveTransaction(page, description);
  await itemRow(page, description).click();
  await expect(page.getByRole('heading', { name: description })).toBeVisible();
}

test.beforeEach(async ({ page, request }) => {
  await page.clock.install({ time: new Date(2024, 1, 10, 12) });
  await openNewTrip(page, request);
});

test('an expense repeats monthly, with a reminder', async ({ page }) => {
  await startTransaction(page, 'Rent', '30');
  await button(page, '10 Feb 2024').click();
  await radio(page, '31 January 2024').click();
  await press(page, 'Repeat Never');
  await radio(page, 'Monthly').click();
  await expect(page.getByText('The next expense will be added at: 29 Feb 2024')).toBeVisible();
  await press(page, 'Reminder Never');
  await radio(page, '3 days before').click();
  await press(page, 'Done');

  await saveAndView(page, 'Rent');
  await expect(page.getByText('Repeats: Monthly')).toBeVisible();
  await expect(page.getByText('Next recurrence:')).toBeVisible();

  await press(page, 'Edit');
  await button(page, '31 Jan 2024').click();
  await expect(button(page, 'Reminder 3 days before')).toBeVisible();
});

test('a date is chosen with the keyboard, and Cancel discards a choice', async ({ page }) => {
  await startTransaction(page, 'Paint', '30');
  await button(page, '10 Feb 2024').click();
  await radio(page, '20 February 2024').click();
  await press(page, 'Cancel');

  await button(page, '10 Feb 2024').click();
  await button(page, 'March 2024').focus();
  for (const key of ['Tab', 'ArrowUp', 'ArrowUp', 'ArrowLeft']) await page.keyboard.press(key);
  await expect(page.getByRole('heading', { name: 'January 2024' })).toBeVisible();
  await expect(radio(page, '26 January 2024')).toBeFocused();
  await page.keyboard.press('Enter');
  await press(page, 'Done');

  await saveAndView(page, 'Paint');
  await expect(page.getByText('Paid by you on 26 Jan')).toBeVisible();
});

test('the small buttons also take a press that just misses them', async ({ page }) => {
  await press(page, 'Add transaction');
  const pressAbove = async (name: string) => {
    const { x = 0, y = 0 } = (await button(page, name).boundingBox()) ?? {};
    await page.mouse.click(x + 18, y - 8);
  };
  await pressAbove('Split by: Shares');
  await radio(page, 'Percentage').click();
  await expect(button(page, 'Split by: Percentage')).toBeVisible();
  await pressAbove('Currency: EUR');
  await expect(page).toHaveURL('/choose-transaction-currency');
});

test('the description suggests a category', async ({ page }) => {
  await startTransaction(page, 'Taxi home', '30');
  await expect(button(page, 'Choose category: Taxi')).toBeVisible();

  await saveAndView(page, 'Taxi home');
  await expect(page.getByText('Travel and transport - Taxi')).toBeVisible();
});

test('a picked category stays when the description changes', async ({ page }) => {
  await startTransaction(page, 'Taxi', '30');
  await press(page, 'Choose category: Taxi');
  await expect(radio(page, 'Taxi')).toBeChecked();
  await press(page, 'Food and drinks');
  await radio(page, 'Coffee').click();

  const search = page.waitForResponse('**/categories/search');
  await field(page, 'Description').fill('Train to the coast');
  await search;
  await saveAndView(page, 'Train to the coast');
  await expect(page.getByText('Food and drinks - Coffee')).toBeVisible();
});

test('another payer and another currency are chosen', async ({ page }) => {
  await startTransaction(page, 'Souvenirs', '30');
  await button(page, /^Paid by/).click();
  await radio(page, 'Ben').click();
  await press(page, 'Currency: EUR');
  await radio(page, /^USD/).first().click();

  await saveAndView(page, 'Souvenirs');
  await expect(page.getByText('Paid by Ben on')).toBeVisible();
  await expect(page.getByText(/^USD\s1\.00 = EUR/)).toBeVisible();
});

test('a money transfer has a date but no repetition', async ({ page }) => {
  await startTransaction(page, 'Loan', '30');
  await radio(page, 'Transfer').click();
  await button(page, '10 Feb 2024').click();
  await radio(page, '12 February 2024').click();
  await expect(button(page, 'Repeat')).toBeHidden();
  await press(page, 'Done');
  await expect(button(page, '12 Feb 2024')).toBeVisible();
});
