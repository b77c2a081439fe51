import { expect, type Page, test } from '@playwright/test';
import { euros, splitEqually } from '../server/store/records';
import {
  chooseCurrency,
  expectBalances,
  itemRow,
  openList,
  openNewTrip,
  saveTransaction,
  shareOf,
  startTransaction,
} from './editor';
import { addRecords, field, listenToConsole, press, readRecords } from './people';
import { addPicture } from './pictures';

const choose = (page: Page, name: string | RegExp) =>
  page.getByRole('radio', { name }).first().click();

const uploadedPicture = (page: Page, description: string) =>
  page.getByRole('button', { name: description }).locator('img[src*="/pictures/"]');

async function setPercentage(page: Page, member: string, percentage: string) {
  await press(page, `${member}, 0%`);
  await page.keyboard.type(percentage);
}

async function edit(page: Page, description: string) {
  await itemRow(page, description).click();
  await press(page, 'Edit');
  await expect(field(page, 'Description')).toHaveValue(description);
}

/** $109 are €100. Noor pays, Cleo's share is $21.80, and Ben has three parts to Noor's one. */
async function addDinner(page: Page) {
  await startTransaction(page, 'Dinner', '');
  await chooseCurrency(page, 'USD');
  await field(page, 'Amount').pressSequentially('50*2+9');
  // Leaving the formula moves this button up, in the middle of the click.
  await press(page, 'Split equally');
  await press(page, 'Ben, 1x');
  for (const _ of [1, 2, 3]) await press(page, 'Ben, +1');
  await shareOf(page, 'Cleo').fill('21.80');
  await expect(shareOf(page, 'Ben')).toHaveValue('65.40');
  await addPicture(page);
  await saveTransaction(page, 'Dinner');
}

/** Ben receives €40, of which a quarter is Noor's and the rest is Cleo's. */
async function addDeposit(page: Page) {
  await startTransaction(page, 'Deposit', '40');
  await choose(page, 'Income');
  await chooseCurrency(page, 'EUR');
  await press(page, 'Received by: You');
  await choose(page, 'Ben');
  await press(page, 'Split by: Shares');
  await choose(page, 'Percentages');
  await setPercentage(page, 'Noor', '25');
  await setPercentage(page, 'Cleo', '5');
  await press(page, '70% remaining');
  await expect(shareOf(page, 'Cleo')).toHaveValue('30.00');
  await saveTransaction(page, 'Deposit');
}

/** Ben pays Noor €15. */
async function addRefund(page: Page) {
  await startTransaction(page, 'Refund', '15');
  await choose(page, 'Transfer');
  await press(page, 'Paid to: Ben');
  await choose(page, 'Noor');
  await expect(page.getByRole('button', { name: 'Paid by: Ben' })).toBeVisible();
  await saveTransaction(page, 'Refund');
}

async function doubleDeposit(page: Page) {
  await edit(page, 'Deposit');
  await field(page, 'Amount').fill('80');
  await press(page, 'Save');
  await expect(page.getByRole('region', { name: 'Income' }).getByText('€60.00')).toBeVisible();
  await press(page, 'Back');
}

async function remove(page: Page, description: string) {
  await edit(page, description);
  await press(page, 'Delete');
  await press(page, 'Yes');
  await expect(page.getByRole('tab', { name: 'Transactions' })).toBeVisible();
}

test('balances follow an expense, an income and a transfer that are added, edited and deleted', async ({
  page,
  request,
}) => {
  const messages = listenToConsole(page);
  await openNewTrip(page, request);

  await addDinner(page);
  await expectBalances(page, { Noor: '€80.00', Ben: '-€60.00', Cleo: '-€20.00' });
  await itemRow(page, 'Dinner').click();
  await expect(page.getByText('$109.00 (€100.00)')).toBeVisible();
  await expect(uploadedPicture(page, 'Dinner')).toBeVisible();
  await press(page, 'Back');

  await addDeposit(page);
  await addRefund(page);
  await expectBalances(page, { Noor: '€75.00', Ben: '-€85.00', Cleo: '€10.00' });

  await doubleDeposit(page);
  await remove(page, 'Dinner');
  await expectBalances(page, { Noor: '€5.00', Ben: '-€65.00', Cleo: '€60.00' });
  expect(messages).toEqual([]);
});

test('what is added, edited and deleted without the server survives a reload and is sent later', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  // This also leaves the exchange rates on the device.
  await addDeposit(page);
  await startTransaction(page, 'Tip', '1.09');
  await chooseCurrency(page, 'USD');
  await press(page, 'Cleo, 0x');
  await saveTransaction(page, 'Tip');

  await page.route('**/api/**', (route) => route.abort());
  await addDinner(page);
  await doubleDeposit(page);
  await startTransaction(page, 'Mistake', '5');
  await chooseCurrency(page, 'EUR');
  await press(page, 'Split equally');
  await saveTransaction(page, 'Mistake');
  await addRefund(page);

  await page.goto('/');
  await openList(page, 'Trip');
  await expect(itemRow(page, 'Deposit')).toContainText('€80.00');
  await expect(itemRow(page, 'Dinner')).toContainText('$109.00');
  await remove(page, 'Mistake');
  await expect(itemRow(page, 'Mistake')).toBeHidden();

  // The server returns while the app is closed.
  await page.goto('/inbox');
  await page.unroute('**/api/**');
  await page.goto('/');
  await openList(page, 'Trip');
  await expectBalances(page, { Noor: '€86.00', Ben: '-€125.00', Cleo: '€39.00' });
  await itemRow(page, 'Dinner').click();
  await expect(uploadedPicture(page, 'Dinner')).toBeVisible();
});

test('an expense is not lost when the tab is closed while it is being saved', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  await page.route('**/lists/*/expenses', () => {});
  await startTransaction(page, 'Taxi', '30');
  await press(page, 'Split equally');
  const sent = page.waitForRequest('**/lists/*/expenses');
  await press(page, 'Save');
  await sent;
  await page.unrouteAll();
  await page.reload();
  await expect(itemRow(page, 'Taxi')).toBeVisible();
});

test('a picture can be removed from a stored expense', async ({ page, request }) => {
  await openNewTrip(page, request);
  await addDinner(page);
  await edit(page, 'Dinner');
  await press(page, 'Edit Picture');
  await press(page, 'Delete photo');
  const removal = page.waitForResponse((response) => response.request().method() === 'DELETE');
  await press(page, 'Save');

  expect((await removal).url()).toMatch(/\/expenses\/.+\/image$/);
  await expect(page.getByText('$109.00 (€100.00)')).toBeVisible();
  await expect(uploadedPicture(page, 'Dinner')).toBeHidden();
});

test('exact amounts are typed from field to field, and a double click saves once', async ({
  page,
  request,
}) => {
  const { person } = await openNewTrip(page, request);
  const fault = { method: 'POST', path: '/api/lists', user_id: person.id, delayMs: 1000 };
  await request.post('/test/faults', { data: fault });
  await startTransaction(page, 'Tickets', '30');
  await shareOf(page, 'Noor').fill('5');
  await press(page, 'Next');
  await page.keyboard.type('4*2');
  await press(page, 'Save');
  await expect(page.getByText('sum of the individual shares: €13.00')).toBeVisible();
  await expect(field(page, 'Amount')).toBeFocused();

  await shareOf(page, 'Cleo').click();
  await press(page, '€17.00 remaining');
  await expect(shareOf(page, 'Cleo')).toHaveValue('17.00');
  const save = page.getByRole('button', { name: 'Save', disabled: false });
  await expect(async () => {
    await save.dblclick({ timeout: 500 });
    await expect(save).toBeHidden({ timeout: 500 });
  }).toPass();

  await expect(itemRow(page, 'Tickets')).toHaveCount(1);
  await expectBalances(page, { Noor: '€25.00', Ben: '-€8.00', Cleo: '-€17.00' });
});

test('the toast of a saved expense is gone once the next editor opens', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Bread', '3');
  await press(page, 'Split equally');
  await saveTransaction(page, 'Bread');
  const toast = page.getByText('Expense added');
  await expect(toast).toBeVisible();
  // Longer than the time in which a toast can belong to the same press, shorter than it stays.
  await page.waitForTimeout(1100);
  await press(page, 'Add transaction');
  await expect(toast).toBeHidden({ timeout: 2000 });
  await expect(field(page, 'Description')).toBeVisible();
});

test("a formula goes on from the shown amount, although somebody else's has arrived", async ({
  page,
  request,
}) => {
  const { list } = await openNewTrip(page, request);
  await startTransaction(page, 'Bread', '60');
  await press(page, 'Split equally');
  await saveTransaction(page, 'Bread');
  const expenses = await readRecords(request, 'expenses');
  const bread = expenses.find(({ list_id }) => list_id === list.id);
  if (!bread) throw new Error('The expense was not saved.');
  const total = euros(15_000);
  const shares = splitEqually(
    total,
    bread.shares.map(({ share }) => share.member_id),
  );
  let release = () => {};
  const isFocused = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(/\/(expenses|list_items)/, (route) => isFocused.then(() => route.continue()));
  const changed = { ...bread, amount: total, source_amount: total, shares };
  await addRecords(request, { expenses: [{ ...changed, updated_at: bread.updated_at + 10 }] });

  await edit(page, 'Bread');
  await field(page, 'Amount').click();
  await expect(field(page, 'Amount')).toHaveValue('60.00');
  release();
  await expect(shareOf(page, 'Ben')).toHaveValue('50.00');
  await page.keyboard.press('End');
  await page.keyboard.type('+15');
  await field(page, 'Description').click();
  await expect(field(page, 'Amount').first()).toHaveValue('75.00');
});

for (const [pointer, hasTouch, total] of [
  ['finger', true, '75,96'],
  ['mouse', false, '75960,00'],
] as const) {
  test.describe(`in a German browser whose main pointer is a ${pointer}`, () => {
    test.use({ hasTouch, locale: 'en-DE' });

    test(`40×1.899 is ${total}`, async ({ page, request }) => {
      await openNewTrip(page, request);
      await startTransaction(page, 'Petrol', '');
      await field(page, 'Amount').pressSequentially('40*1.899');
      await expect(field(page, 'Amount').first()).toHaveValue(total);
    });
  });
}
