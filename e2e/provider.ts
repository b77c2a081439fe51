import { expect, type Page } from '@playwright/test';
import { field, press } from './people';

const BUTTONS = { paid: 'Pay', pending: 'Pay slowly', failed: 'Fail', cancelled: 'Cancel' };

type Outcome = keyof typeof BUTTONS;

/**
 * Answers the bank's page, which opens in the app's own tab, and waits for the way back. A pending
 * payment or verification completes after `seconds`.
 */
export async function answerBank(page: Page, outcome: Outcome, seconds = 600) {
  await expect(page.getByText('This page stands in for a bank.')).toBeVisible();
  if (outcome === 'pending') await page.getByRole('spinbutton').fill(String(seconds));
  await press(page, BUTTONS[outcome]);
  await page.waitForURL(({ pathname }) => !pathname.startsWith('/payment-page'));
}

/** From the open sheet of payment methods to the return from the bank. */
export async function payByBank(
  page: Page,
  method: 'iDEAL' | 'Bancontact',
  outcome: Outcome,
  seconds?: number,
) {
  await press(page, method);
  await press(page, 'Pay with your bank');
  await answerBank(page, outcome, seconds);
}

/** From the open sheet of payment methods. The money arrives a second later. */
export async function payByPayPal(page: Page) {
  await press(page, 'PayPal');
  await press(page, 'Send money now');
}

export async function signInAtPayPal(page: Page, email: string) {
  await field(page, 'Email').fill(email);
  await press(page, 'Connect');
}
