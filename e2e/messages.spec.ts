import { expect, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import { signIn } from './people';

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
  await page.evaluate(() => {
    const notification = { title: 'Canal Street 12', body: 'You still owe Mila € 49.72' };
    const data = { resource: 'weekly_reminder', action: 'unpaid_commitments' };
    window.dispatchEvent(new CustomEvent('push', { detail: { notification, data } }));
  });
  await page.getByRole('alert').getByRole('button', { name: 'Canal Street 12' }).click();
  await expect(page.getByRole('heading', { name: 'Payments' })).toBeVisible();
  await expect(page.getByText('You still owe Mila')).toBeHidden();
});
