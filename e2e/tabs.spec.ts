import { expect, type Page, test } from '@playwright/test';
import { itemRow, openList, openNewTrip, saveTransaction, startTransaction } from './editor';
import { field, press } from './people';

const blockExpenses = (page: Page) => page.route(/\/expenses(\/|$)/, (route) => route.abort());

async function openEditor(page: Page, description: string) {
  await itemRow(page, description).click();
  await press(page, 'Edit');
}

test('two tabs share one offline queue', async ({ page: first, context, request }) => {
  const { person } = await openNewTrip(first, request);
  await blockExpenses(first);
  for (const description of ['Taxi', 'Hotel']) {
    await startTransaction(first, description, '30');
    await press(first, 'Split equally');
    await saveTransaction(first, description);
  }

  // The second tab reads both entries at its start, but can't send them yet.
  const second = await context.newPage();
  await blockExpenses(second);
  await second.goto('/');
  await expect(second.getByRole('heading', { name: 'Lists' })).toBeVisible();

  await first.bringToFront();
  await openEditor(first, 'Taxi');
  await press(first, 'Delete');
  await press(first, 'Yes');
  await expect(itemRow(first, 'Hotel')).toBeVisible();
  await expect(itemRow(first, 'Taxi')).toBeHidden();
  await openEditor(first, 'Hotel');
  await field(first, 'Description').fill('Hostel');
  await press(first, 'Save');
  await expect(field(first, 'Description')).toBeHidden();

  await second.unrouteAll();
  await second.bringToFront();
  await openList(second, 'Trip');
  const posted = async () => {
    const requests: { path: string; user_id: string; body: string }[] = await (
      await request.get('/test/requests')
    ).json();
    return requests
      .filter(({ user_id, path }) => user_id === person.id && path.endsWith('/expenses'))
      .map(({ body }) => JSON.parse(body).expense.name);
  };
  await expect.poll(posted).toEqual(['Hostel']);
  await expect(itemRow(second, 'Hostel')).toBeVisible();
  await expect(itemRow(second, 'Taxi')).toBeHidden();
  await expect(itemRow(second, 'Hotel')).toBeHidden();
});
