import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import { format } from 'date-fns/format';
import { subDays } from 'date-fns/subDays';
import { range } from 'es-toolkit/math';
import {
  euros,
  makeExpense,
  makeIncome,
  makeList,
  makeMember,
  makeMemberOf,
  splitEqually,
} from '../server/store/records';
import { addRecords, field, makePerson, press, pullDown, signIn } from './people';

const ODD_NAME = 'Fish & chips #1 100% 🍟';
const TAKEAWAY = 20000500;
const daysAgo = (days: number) => format(subDays(new Date(), days), 'yyyy-MM-dd');

/** Opens the search of a list with 5,000 items: "Dinner 1" to "Dinner 4998", and two others. */
async function openSearch(page: Page, request: APIRequestContext) {
  const person = await makePerson(request);
  const list = makeList({ name: 'Club' });
  const own = makeMemberOf(list, person);
  const ben = makeMember({ list_id: list.id, nickname: 'Ben' });
  const cleo = makeMember({ list_id: list.id, nickname: 'Cleo' });
  const item = (name: string, cents: number, sharer: string) => ({
    list_id: list.id,
    name,
    amount: euros(cents),
    shares: splitEqually(euros(cents), [own.id, sharer]),
  });
  const expenses = range(1, 4999).map((number) =>
    makeExpense({
      ...item(`Dinner ${number}`, 1000, ben.id),
      payed_by_id: own.id,
      payed_on: daysAgo(40 + Math.floor(number / 4)),
      created_at: 10_000 - number,
    }),
  );
  expenses.push(
    makeExpense({
      ...item(ODD_NAME, 1250, ben.id),
      payed_by_id: ben.id,
      payed_on: daysAgo(0),
      category: { id: TAKEAWAY, category_source: null },
    }),
  );
  const incomes = [
    makeIncome({
      ...item('Deposit', 9000, cleo.id),
      received_by_id: own.id,
      received_on: daysAgo(1),
    }),
  ];
  await addRecords(request, { lists: [list], members: [own, ben, cleo], expenses, incomes });
  await signIn(page, person);
  await page.getByRole('button', { name: 'Club My balance' }).click();
  await press(page, 'Search in transactions');
  return expenses;
}

const queryField = (page: Page) => page.getByRole('searchbox', { name: 'Search in transactions' });
const result = (page: Page, name: string) => page.getByRole('button', { name });
const sheet = (page: Page) => page.getByRole('dialog', { name: 'Filter by' });

async function search(page: Page, query: string) {
  await queryField(page).fill(query);
  await queryField(page).press('Enter');
}

async function expectFound(page: Page, count: string, name: string) {
  await expect(page.getByText(count, { exact: true })).toBeVisible();
  await expect(result(page, name)).toBeVisible();
}

/** Starts afresh, and searches with what `pick` does in this chip's sheet. */
async function filterBy(page: Page, chip: string, pick: () => Promise<void>) {
  await press(page, 'Reset');
  await press(page, chip);
  await pick();
  await press(page, 'Search');
  await expect(page.getByText('Filter by')).toHaveCount(0);
}

test('a long list is searched by text and by each filter', async ({ page, request }) => {
  test.slow();
  const expenses = await openSearch(page, request);
  const tick = (name: string, role: 'checkbox' | 'radio' = 'checkbox') =>
    sheet(page).getByRole(role, { name }).click();
  await expect(queryField(page)).toBeFocused();

  await test.step('typing does not wait for the results, and later pages ignore it', async () => {
    let letAnswer = () => {};
    const held = new Promise<void>((resolve) => {
      letAnswer = resolve;
    });
    await page.route('**/list_items/search?*', (route) => held.then(() => route.continue()), {
      times: 1,
    });
    await search(page, 'DINNER');
    // Enter takes the focus a moment later, which would otherwise keep the old text.
    await expect(queryField(page)).not.toBeFocused();
    await queryField(page).fill('');
    await queryField(page).pressSequentially('taxi');
    await expect(queryField(page)).toHaveValue('taxi');
    await expect(page.getByText('4998 transactions')).toBeHidden();
    letAnswer();
    await expectFound(page, '4998 transactions', 'Dinner 1 Paid');

    await page.mouse.move(200, 600);
    await expect(async () => {
      await page.mouse.wheel(0, 400);
      await expect(result(page, 'Dinner 100 Paid')).toBeVisible({ timeout: 100 });
    }).toPass({ intervals: [50] });
  });

  await test.step('a result opens, and the results are still there afterwards', async () => {
    await result(page, 'Dinner 100 Paid').click();
    await expect(queryField(page)).toBeHidden();
    await expect(
      page.getByText('Dinner 100', { exact: true }).filter({ visible: true }),
    ).toBeVisible();
    await page.goBack();
    await expect(result(page, 'Dinner 100 Paid')).toBeInViewport();
  });

  await test.step('by text', async () => {
    await search(page, '& chips #1 100% 🍟');
    await expectFound(page, '1 transaction', ODD_NAME);
    await search(page, '& chips #1 100% 🍕');
    await expect(page.getByText('No transactions found')).toBeVisible();
  });

  await test.step('pulling down searches again', async () => {
    await addRecords(request, {
      expenses: [makeExpense({ ...expenses[0], name: 'Fish & chips #1 100% 🍕' })],
    });
    await pullDown(page.getByText('No transactions found'));
    await expectFound(page, '1 transaction', '🍕');
  });

  await test.step('by each filter', async () => {
    await filterBy(page, 'Payers', () => tick('Ben'));
    await expectFound(page, '1 transaction', ODD_NAME);

    await filterBy(page, 'Participants', () => tick('Cleo'));
    await expectFound(page, '1 transaction', 'Deposit');

    await filterBy(page, 'Categories', async () => {
      await press(page, 'Food and drinks (1)');
      await tick('Takeaway (1)');
    });
    await expectFound(page, '1 transaction', ODD_NAME);

    await press(page, 'Reset');
    await press(page, 'Amount');
    await field(page, 'Min').pressSequentially('12,50\n');
    await expect(field(page, 'Max')).toBeFocused();
    await page.keyboard.type('90\n');
    await expect(sheet(page)).toBeHidden();
    await expectFound(page, '2 transactions', 'Deposit');

    await filterBy(page, 'Date', () => tick('Last 30 days', 'radio'));
    await expectFound(page, '2 transactions', 'Deposit');

    await filterBy(page, 'Date', async () => {
      await press(page, 'From');
      await page.getByRole('radio', { name: 'Today' }).click();
    });
    await expectFound(page, '1 transaction', ODD_NAME);

    await filterBy(page, 'Type', async () => {
      await tick('Income');
      await tick('Unsettled transactions', 'radio');
    });
    await expectFound(page, '1 transaction', 'Deposit');
    await expect(result(page, 'Type (2)')).toBeVisible();
  });

  await test.step('the categories scroll when they do not fit', async () => {
    await filterBy(page, 'Amount', () => field(page, 'Min').fill('1000'));
    await press(page, 'Categories');
    for (const group of ['Food and drinks', 'Home', 'Travel and transport'])
      await press(page, group);
    await tick('Other travel');
    await page.keyboard.press('Escape');
    await expect(page.getByText('Filter by category')).toBeHidden();
    await expect(result(page, 'Categories (1)')).toBeVisible();
  });

  await test.step('without a connection', async () => {
    await press(page, 'Reset');
    await page.context().setOffline(true);
    await search(page, 'deposit');
    await expect(result(page, 'Tap to retry')).toBeVisible();
    await page.context().setOffline(false);
    await press(page, 'Tap to retry');
    await expectFound(page, '1 transaction', 'Deposit');
  });
});
