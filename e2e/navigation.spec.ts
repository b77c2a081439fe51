import { expect, type Page, test } from '@playwright/test';
import { makePerson, press, signIn } from './people';

const openPreferences = async (page: Page) => {
  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, 'Preferences');
  await expect(page).toHaveTitle(/Preferences/);
};

test.beforeEach(async ({ page, request }) => {
  await signIn(page, await makePerson(request));
});

test('a link opens its screen above the lists, also after a reload', async ({ page }) => {
  await page.goto('/payment_requests/1');
  await expect(page).toHaveTitle(/Payment request/);
  await page.reload();
  await expect(page).toHaveTitle(/Payment request/);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
});

test('the browser goes back and forward through the screens', async ({ page }) => {
  await openPreferences(page);
  await page.goBack();
  await expect(page).toHaveTitle(/Account/);
  await page.goForward();
  await expect(page).toHaveTitle(/Preferences/);
});

test('after a reload the browser still goes back through the screens', async ({ page }) => {
  await openPreferences(page);
  await page.reload();
  await expect(page).toHaveTitle(/Preferences/);
  await page.goBack();
  await expect(page).toHaveTitle(/Account/);
});
