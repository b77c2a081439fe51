import { expect, type Page, test } from '@playwright/test';
import { makeBankAccount } from '../server/store/records';
import { addRecords, field, makePerson, press, row, signIn } from './people';
import { answerBank, signInAtPayPal } from './provider';

const cards = (page: Page) => row(page, /••••••\d{4}/);

async function openMethod(page: Page, name: RegExp) {
  await page.goto('/financial_accounts');
  await row(page, name).click();
}

async function closeAlert(page: Page, text: string) {
  await expect(page.getByText(text)).toBeVisible();
  await press(page, 'OK');
}

test('a bank account is verified after a failed attempt', async ({ page, request }) => {
  await signIn(page, await makePerson(request));
  await openMethod(page, /Bank account/);
  await expect(page.getByText('one-time payment of €0.35')).toBeVisible();
  await press(page, 'Verify with iDEAL');
  await answerBank(page, 'failed');
  await closeAlert(page, 'Something went wrong while verifying your bank account.');

  await press(page, 'Verify with iDEAL');
  await answerBank(page, 'paid');
  await closeAlert(page, 'Your bank account is verified.');
  await expect(cards(page)).toHaveCount(1);
  // A reload would tell it again.
  await expect(page).toHaveURL('/financial_accounts/bank');

  await page.goBack();
  await expect(page).toHaveTitle(/^Payment methods/);
  await page.goBack();
  await expect(page).toHaveTitle(/^Lists/);
  // Further back lies the bank's page, which can't be paid again.
  await page.goBack();
  await expect(page.getByText('This verification has ended.')).toBeVisible();
  await page.goto('/financial_accounts');
  await expect(row(page, /Bank account •••• \d{4}/)).toBeVisible();
});

test('a slow verification appears by itself', async ({ page, request }) => {
  await signIn(page, await makePerson(request));
  await openMethod(page, /Bank account/);
  await press(page, 'Verify with Bancontact');
  await answerBank(page, 'pending', 4);
  await closeAlert(page, 'Your bank account is being verified.');
  await expect(row(page, /BE••/)).toBeVisible({ timeout: 20_000 });
});

test('a second account becomes the preferred one and is deleted', async ({ page, request }) => {
  const noor = await makePerson(request);
  await addRecords(request, { financialAccounts: [makeBankAccount(noor)] });
  await signIn(page, noor);
  await openMethod(page, /Bank account/);
  await press(page, 'Add bank account');
  await press(page, 'Verify with Bancontact');
  await answerBank(page, 'pending', 2);
  await closeAlert(page, 'Your bank account is being verified.');
  await expect(cards(page)).toHaveText([/NL••/, /BE••/]);

  await row(page, /BE••/).click();
  const preferred = page.getByRole('switch');
  await page.context().setOffline(true);
  await preferred.click();
  await expect(page.getByText("Can't establish connection.")).toBeVisible();
  await expect(preferred).not.toBeChecked();
  await page.context().setOffline(false);
  await preferred.click();
  await expect(preferred).toBeChecked();
  await press(page, 'Back');
  await expect(cards(page)).toHaveText([/BE••/, /NL••/]);

  await row(page, /BE••/).click();
  await press(page, 'Delete bank account');
  await press(page, 'Delete');
  await expect(page.getByText('No preferred bank account is selected.')).toBeVisible();
  await expect(cards(page)).toHaveText([/NL••/]);
});

test('PayPal is connected, and revoked at PayPal', async ({ page, request }) => {
  const noor = await makePerson(request);
  await signIn(page, noor);
  await openMethod(page, /PayPal/);
  await row(page, /^Connect PayPal/).click();
  await signInAtPayPal(page, `pay-${noor.email}`);
  await expect(page.getByText(`pay-${noor.email}`)).toBeVisible();

  const opened = page.context().waitForEvent('page');
  await page.getByRole('link', { name: /settings of your PayPal account/ }).click();
  const payPal = await opened;
  await field(payPal, 'Email').fill(`pay-${noor.email}`);
  await press(payPal, 'Revoke');
  await expect(payPal.getByText('Access revoked')).toBeVisible();
  await payPal.close();
  // A headless browser doesn't hide a page behind another tab.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(row(page, /^Connect PayPal/)).toBeVisible();
});
