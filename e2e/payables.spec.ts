import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import { range } from 'es-toolkit/math';
import { makeDirectPayable } from '../server/store/records';
import { makeDebts } from '../server/testing/debts';
import { addRecords, makePerson, press, row, secondPhone, signIn } from './people';
import { payByBank } from './provider';

test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

/** Ben owes Noor a commitment of €25, and she has asked him for €12 for the taxi. */
async function makeTrip(request: APIRequestContext) {
  const ben = await makePerson(request, { first_name: 'Ben' });
  const noor = await makePerson(request, { first_name: 'Noor' });
  const { records, ...ids } = makeDebts(ben, noor);
  await addRecords(request, records);
  return { ben, noor, ...ids };
}

const paymentsTab = (page: Page) => page.getByRole('tab', { name: /Payments/ });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const showList = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click();
const close = (page: Page) => press(page, 'Close');

async function openPayments(page: Page, person: Parameters<typeof signIn>[1]) {
  await signIn(page, person);
  await paymentsTab(page).click();
}

test('a commitment is paid at the bank after a failed attempt', async ({
  page,
  browser,
  request,
}) => {
  const { ben, noor } = await makeTrip(request);
  await openPayments(page, ben);
  await expect(paymentsTab(page)).toContainText('2');
  await expect(row(page, 'Trip - Taxi')).toContainText('Noor requests from you');
  await row(page, 'Settlement: Trip').click();

  await press(page, 'Pay');
  await payByBank(page, 'iDEAL', 'failed');
  await expect(page.getByText('Cancelled', { exact: true })).toBeVisible();
  await press(page, 'Pay');
  await payByBank(page, 'iDEAL', 'pending', 4);
  await expect(page.getByText('Your payment is being processed...')).toBeVisible();
  await expect(page.getByText('Activate bank account')).toBeVisible();
  await press(page, 'Yes');
  await expect(heading(page, 'You paid Noor')).toBeVisible();
  await expect(page.getByText('Payment ID')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pay', exact: true })).toBeHidden();

  await close(page);
  await paymentsTab(page).click();
  await expect(paymentsTab(page)).not.toContainText('2');
  await expect(row(page, 'Settlement: Trip')).toContainText('PAID');
  await showList(page, 'Open');
  await expect(row(page, 'Trip - Taxi')).toBeVisible();
  await expect(row(page, 'Settlement: Trip')).toBeHidden();

  const noorsPage = await secondPhone(browser);
  await openPayments(noorsPage, noor);
  await row(noorsPage, 'Ben paid you').click();
  await expect(noorsPage.getByText('Transferred to')).toBeVisible();
  await expect(noorsPage.getByText('Transferred from')).toBeHidden();
});

test('a shared request is paid by somebody who is not signed in', async ({
  page,
  browser,
  request,
}) => {
  const { noor } = await makeTrip(request);
  await openPayments(page, noor);
  await row(page, 'Settlement: Trip').click();
  await press(page, 'Share request');
  await press(page, 'Send payment request');
  await expect(page.getByText('Copied to clipboard')).toBeVisible();
  const message = await page.evaluate(() => navigator.clipboard.readText());
  expect(message).toContain('Hi Ben, please pay me €25.00 to settle Trip via ');

  const visitor = await secondPhone(browser);
  await visitor.goto(message.split(' ').at(-1) ?? '');
  await expect(heading(visitor, 'Noor requests Ben')).toBeVisible();
  await press(visitor, 'Pay');
  await expect(visitor.getByRole('button', { name: 'PayPal' })).toBeHidden();
  await payByBank(visitor, 'Bancontact', 'paid');
  await expect(visitor.getByText('You’ve sent €25.00 to Noor')).toBeVisible();
  await expect(heading(visitor, 'Ben paid Noor')).toBeVisible();

  await page.reload();
  await expect(heading(page, 'Ben paid you')).toBeVisible();
});

test('a commitment is marked by a swipe, and unmarked by its payer', async ({
  page,
  browser,
  request,
}) => {
  const { ben, noor } = await makeTrip(request);
  await openPayments(page, noor);
  await showList(page, 'Open');
  const commitment = row(page, 'Settlement: Trip');
  async function swipe(distance: number) {
    await commitment.hover({ position: { x: 320, y: 30 } });
    const { x = 0, y = 0 } = (await commitment.boundingBox()) ?? {};
    await page.mouse.down();
    await page.mouse.move(x + 320 - distance, y + 30, { steps: 10 });
    await page.mouse.up();
  }
  await swipe(280);
  await press(page, 'Cancel');
  await expect.poll(async () => (await commitment.boundingBox())?.x).toBe(16);
  await swipe(280);
  await expect(page.getByText('Did Ben pay you €25.00?')).toBeVisible();
  await press(page, 'OK');
  await expect(page.getByText('Marked as paid')).toBeVisible();
  await expect(commitment).toBeHidden();
  await showList(page, 'All');
  await expect(commitment).toContainText('Ben paid you');

  const bensPage = await secondPhone(browser);
  await openPayments(bensPage, ben);
  await row(bensPage, 'You paid Noor').click();
  await press(bensPage, 'Mark as unpaid');
  await press(bensPage, 'OK');
  await expect(heading(bensPage, 'You owe to Noor')).toBeVisible();
  await close(bensPage);
  await expect(row(bensPage, 'Settlement: Trip')).toContainText('PENDING');
});

for (const [actor, other, button, answer, badge] of [
  ['ben', 'noor', 'Decline request', 'Yes, decline', 'DECLINED'],
  ['noor', 'ben', 'Cancel request', 'Yes, cancel', 'CANCELLED'],
] as const) {
  test(`"${button}" ends a request for both sides`, async ({ page, browser, request }) => {
    const trip = await makeTrip(request);
    await openPayments(page, trip[actor]);
    await row(page, 'Trip - Taxi').click();
    await press(page, button);
    await press(page, answer);
    await expect(row(page, 'Trip - Taxi')).toContainText(badge);
    await showList(page, 'Open');
    await expect(row(page, 'Settlement: Trip')).toBeVisible();
    await expect(row(page, 'Trip - Taxi')).toBeHidden();

    const othersPage = await secondPhone(browser);
    await openPayments(othersPage, trip[other]);
    await row(othersPage, badge).click();
    await expect(othersPage.getByText(/^(Declined|Cancelled)$/)).toBeVisible();
    await expect(othersPage.getByRole('button', { name: /^(Pay|Share request)$/ })).toBeHidden();
  });
}

test('damaged and forged links pay nothing, and say so', async ({ page, request }) => {
  const { paymentRequestId } = await makeTrip(request);
  const invalid = page.getByText('This link is no longer valid');
  for (const link of ['/pay/0/0OIl?lang=en', '/payments/status?intentData=x&orderStatusId=100']) {
    await page.goto(link);
    await expect(invalid).toBeVisible();
  }
  await page.goto('/payment_requests/unknown?orderStatusId=100');
  await expect(page.getByText('The resource you requested does not exist')).toBeVisible();

  // The message comes after the last check, in case the server is only slow.
  await page.goto(`/payment_requests/${paymentRequestId}?orderStatusId=100`);
  await expect(invalid).toBeVisible({ timeout: 50_000 });
  await expect(heading(page, 'Noor requests Ben')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pay', exact: true })).toBeVisible();
});

test('a tab that opens under a half-collapsed header starts at its first row', async ({
  page,
  request,
}) => {
  const ben = await makePerson(request);
  const noor = await makePerson(request);
  const debt = (day: number) =>
    makeDirectPayable(ben, noor, {
      description: `Debt ${day}`,
      state: 'processing',
      created_at: day * 86_400,
    });
  await addRecords(request, { directPayables: range(40).map(debt) });

  await openPayments(page, ben);
  await expect(row(page, /Debt 39/)).toBeVisible();
  const title = heading(page, 'Payments').first();
  await page.mouse.move(300, 90);
  await page.mouse.wheel(0, 40);
  await expect.poll(async () => (await title.boundingBox())?.y).toBeLessThan(40);
  await showList(page, 'Open');
  await expect(row(page, /Debt 39/).last()).toBeInViewport();
});
