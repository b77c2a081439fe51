import { expect, type Page, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import { itemRow, openNewTrip, startTransaction } from './editor';
import { field, press, signIn } from './people';

type Detail = { notification: object; data: object };

const receive = (page: Page, detail: Detail) =>
  page.evaluate((sent) => window.dispatchEvent(new CustomEvent('push', { detail: sent })), detail);

const pressToast = (page: Page, name: string) =>
  page.getByRole('alert').getByRole('button', { name }).click();

test('an advertisement opens its info page, and stays dismissed after a reload', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  await page.getByRole('link', { name: 'More info' }).click();
  const information = page.frameLocator('iframe[title="Picnic season"]');
  await expect(information.getByRole('heading', { name: 'Picnic season' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Find a park' })).toBeVisible();

  await page.goBack();
  const advertisement = page.getByTestId('Advertisement-picnic');
  await advertisement.getByRole('button', { name: 'Close' }).click();
  await expect(advertisement).toBeHidden();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
  await expect(advertisement).toBeHidden();
});

test('a push notification shows as a toast that opens its screen', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await receive(page, {
    notification: { title: 'Canal Street 12', body: 'You still owe Mila € 49.72' },
    data: { resource: 'weekly_reminder', action: 'unpaid_commitments' },
  });
  await pressToast(page, 'Canal Street 12');
  await expect(page.getByRole('heading', { name: 'Payments' })).toBeVisible();
  await expect(page.getByText('You still owe Mila')).toBeHidden();
});

test('a toast opens above a half-typed expense, which the back button returns to', async ({
  page,
  request,
}) => {
  const { list } = await openNewTrip(page, request);
  await startTransaction(page, 'Candles', '24.50');
  const notification = { title: 'Trip', body: 'Lucas has joined' };
  const data = { resource: 'invitation', action: 'accepted', list_id: list.id };
  await receive(page, { notification, data });
  await pressToast(page, 'Lucas has joined');
  await expect(page).toHaveURL('/transactions');

  await page.goBack();
  await expect(field(page, 'Description')).toHaveValue('Candles');
  await expect(field(page, 'Amount')).toHaveValue('24.50');
  await press(page, 'Split equally');
  await press(page, 'Save');
  await expect(itemRow(page, 'Candles')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveTitle(/Lists/);
});
