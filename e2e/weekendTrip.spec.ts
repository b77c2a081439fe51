import { randomUUID } from 'node:crypto';
import { type Browser, expect, type Page, test } from '@playwright/test';
import {
  chooseCurrency,
  expectBalances,
  itemRow,
  openList,
  saveTransaction,
  shareOf,
  startTransaction,
} from './editor';
import { field, fillInLogin, press, readMail, register, row, secondPhone, tab } from './people';
import { answerBank, payByBank, payByPayPal, signInAtPayPal } from './provider';

/*
 * Three newcomers share a weekend in London, each on their own phone and by presses alone.
 * Every expected figure is worked out by hand from this table, at £0.86 to the euro. No split
 * leaves a cent over, because that cent goes to a random member.
 *
 *                   paid by     entered     euros      Noor       Ben      Cleo
 *   Train tickets   Noor        €267.00    267.00     89.00     89.00     89.00
 *   Hotel           Ben         £258.00    300.00    100.00    100.00    100.00
 *   Coffee          Cleo         €10.50     10.50      3.50      3.50      3.50
 *   Fish and chips  Noor         £38.70     45.00     15.00     15.00     15.00
 *   Tube            Cleo         £25.80     30.00     10.00     10.00     10.00
 *   Umbrella        Cleo         £12.50     14.53               14.53
 *   Museum          Cleo         €54.00     54.00     18.00     18.00     18.00
 *   Musical         Noor        £154.80    180.00     60.00     60.00     60.00
 *   Brunch          Ben          £51.60     60.00     20.00     25.00     15.00
 *   Pub             Ben          £20.64     24.00               12.00     12.00
 *   Taxi            Noor         £30.96     36.00     12.00     12.00     12.00
 *   Snacks          Ben           €8.25      8.25      2.75      2.75      2.75
 *   Hotel, added    Ben          £25.80     30.00     10.00     10.00     10.00
 *                               costs     1059.28    340.25    371.78    347.25
 *                               paid      1059.28    528.00    422.25    109.03
 *                               balance              187.75     50.47   -238.22
 */

test.use({
  permissions: ['clipboard-read', 'clipboard-write'],
  serviceWorkers: 'allow',
  // Filming three browsers for minutes takes the processor from the app.
  trace: { mode: 'retain-on-failure', screenshots: false },
});

type Name = 'Noor' | 'Ben' | 'Cleo';
type Traveller = Awaited<ReturnType<typeof newTraveller>>;

test('three friends share a weekend trip, from registering to the last payment', async ({
  browser,
}) => {
  test.setTimeout(15 * 60_000);
  const noor = await newTraveller(browser, 'Noor', 'Visser');
  const ben = await newTraveller(browser, 'Ben', 'Smit');
  const cleo = await newTraveller(browser, 'Cleo', 'Bakker');
  const everybody = [noor, ben, cleo];
  const forEverybody = (check: (traveller: Traveller) => Promise<void>) =>
    Promise.all(everybody.map(check));
  const expectEverybodySees = (figures: Figures) =>
    forEverybody((traveller) => expectFigures(traveller, figures));

  await test.step('Noor registers and verifies her bank account', async () => {
    const { page } = noor;
    await page.goto('/');
    await press(page, 'Create account');
    await registerAndLogIn(noor);
    await press(page, 'Add your bank account');
    await press(page, 'Verify with iDEAL');
    await answerBank(page, 'paid');
    await expect(page.getByText('Your bank account is verified.')).toBeVisible();
    await press(page, 'OK');
    await press(page, 'Back');
  });

  const link = await test.step('she makes the list, and invites by link and by mail', async () => {
    const { page } = noor;
    await press(page, 'Add your first list');
    await field(page, 'List name').fill('London');
    await press(page, 'Next');
    await press(page, 'Add members');
    await page.getByRole('searchbox').fill('Ben');
    await press(page, 'Add `Ben`');
    await press(page, 'Add members');
    await expect(page.getByText('This member requires a list invitation')).toBeVisible();
    await press(page, 'Share list invitation');
    await expect(page.getByText('Copied to clipboard')).toBeVisible();
    const invitation = await page.evaluate(() => navigator.clipboard.readText());
    await press(page, 'Back');
    await press(page, 'Done');

    await press(page, 'List info');
    await press(page, 'Add members');
    await press(page, 'Add via email');
    await field(page, 'Name').fill('Cleo');
    await field(page, 'Email (optional)').fill(cleo.email);
    await press(page, 'Done');
    await press(page, 'Close');
    await expect(row(page, 'Manage groups')).toBeVisible();
    await backToLists(page);
    return invitation.split(' ').at(-1) ?? '';
  });

  await test.step('Ben joins by the link, Cleo by the mail', async () => {
    await ben.page.goto(link);
    await ben.page.getByRole('link', { name: 'Create your account now.' }).click();
    await registerAndLogIn(ben);
    await ben.page.getByRole('radio', { name: 'Ben' }).click();
    await press(ben.page, 'Join list');

    await readMail(cleo.page, cleo.email);
    await cleo.page.getByRole('link', { name: 'Create your account now.' }).click();
    await register(cleo.page, cleo);

    for (const { page } of [ben, cleo]) {
      await expect(page.getByText('There are no expenses yet.')).toBeVisible();
      await press(page, 'Back');
      await press(page, 'Skip');
    }
    await expectEverybodySees({ Noor: '€0.00', Ben: '€0.00', Cleo: '€0.00', total: '€0.00' });
  });

  await test.step('Friday: four expenses in euros and pounds', async () => {
    await spend(noor, ['Train tickets', 'EUR', '267']);
    await spend(ben, ['Hotel', 'GBP', '258']);
    await spend(cleo, ['Coffee', 'EUR', '10.50']);
    await spend(noor, ['Fish and chips', 'GBP', '38.70']);
    await expectEverybodySees({
      Noor: '€104.50',
      Ben: '€92.50',
      Cleo: '-€197.00',
      total: '€622.50',
    });
  });

  await test.step('Saturday: Cleo adds three offline, which count once she is back', async () => {
    await cleo.page.context().setOffline(true);
    await spend(
      cleo,
      ['Tube', 'GBP', '25.80'],
      ['Umbrella', 'GBP', '12.50', { Ben: '12.50' }],
      ['Museum', 'EUR', '54'],
    );
    await openList(cleo.page, 'London');
    const waiting = cleo.page.getByRole('img', { name: 'You are offline' });
    await expect(waiting).toHaveCount(3);

    await spend(noor, ['Musical', 'GBP', '154.80']);
    for (const online of [noor, ben]) {
      await expectFigures(online, {
        Noor: '€224.50',
        Ben: '€32.50',
        Cleo: '-€257.00',
        total: '€802.50',
      });
    }

    // No press: the open list tries again by itself.
    await cleo.page.context().setOffline(false);
    await expect(waiting).toHaveCount(0, { timeout: 90_000 });
    await expect(itemRow(cleo.page, 'Musical')).toBeVisible();
    await backToLists(cleo.page);
    await expectEverybodySees({
      Noor: '€196.50',
      Ben: '-€10.03',
      Cleo: '-€186.47',
      total: '€901.03',
    });
  });

  await test.step('Sunday: four more, two of them split unequally', async () => {
    await spend(
      ben,
      ['Brunch', 'GBP', '51.60', { Noor: '17.20', Ben: '21.50', Cleo: '12.90' }],
      ['Pub', 'GBP', '20.64', { Ben: '10.32', Cleo: '10.32' }],
    );
    await spend(noor, ['Taxi', 'GBP', '30.96']);
    await spend(ben, ['Snacks', 'EUR', '8.25']);
    await expectEverybodySees({
      Noor: '€197.75',
      Ben: '€30.47',
      Cleo: '-€228.22',
      total: '€1,029.28',
    });
  });

  await test.step('Ben corrects the hotel, and Noor finds it by searching', async () => {
    // Her phone has the old amount when she searches.
    await openList(noor.page, 'London');
    await press(noor.page, 'Search in transactions');

    await openList(ben.page, 'London');
    await itemRow(ben.page, 'Snacks').hover();
    await ben.page.mouse.wheel(0, 1000);
    await itemRow(ben.page, 'Hotel').click();
    await press(ben.page, 'Edit');
    await field(ben.page, 'Amount').fill('283.80');
    await press(ben.page, 'Save');
    await expect(ben.page.getByText('£283.80 (€330.00)')).toBeVisible();
    await backToLists(ben.page);

    const { page } = noor;
    await page.getByRole('searchbox').fill('hotel');
    await page.getByRole('searchbox').press('Enter');
    await expect(page.getByText('1 transaction', { exact: true })).toBeVisible();
    await row(page, 'Hotel Paid by Ben £283.80 -€110.00').click();
    await expect(page.getByText('£283.80 (€330.00)')).toBeVisible();
    await press(page, 'Back');
    await press(page, 'Cancel');
    await backToLists(page);
    await expectEverybodySees({
      Noor: '€187.75',
      Ben: '€50.47',
      Cleo: '-€238.22',
      total: '€1,059.28',
    });
  });

  await test.step('Cleo gives Ben €20 in cash and marks it as paid', async () => {
    const { page } = cleo;
    await openList(page, 'London');
    await tab(page, 'Balance').click();
    await row(page, 'You Cleo').click();
    await row(page, 'Pay Ben €50.47').click();
    await field(page, 'Amount').fill('20');
    await press(page, 'Mark as paid');
    await expect(heading(page, 'You paid Ben')).toBeVisible();
    await backToLists(page);
    await expectEverybodySees({
      Noor: '€187.75',
      Ben: '€30.47',
      Cleo: '-€218.22',
      total: '€1,059.28',
    });
  });

  await test.step('Noor settles the list', async () => {
    const { page } = noor;
    await openList(page, 'London');
    await tab(page, 'Balance').click();
    await press(page, 'Settle all balances');
    await press(page, 'Settle');
    await press(page, 'OK, settle');
    await expect(row(page, 'Cleo owes you €187.75')).toBeVisible();
    await press(page, 'Show other members');
    await expect(row(page, 'Cleo owes Ben €30.47')).toBeVisible();
    await backToLists(page);

    await expectEverybodySees({ Noor: '€0.00', Ben: '€0.00', Cleo: '€0.00', total: '€0.00' });
    await expectSettlement(noor, '€528.00 Your total costs: €340.25 You are owed €187.75');
    await expectSettlement(ben, '€422.25 Your total costs: €371.78 You are owed €30.47');
    await expectSettlement(cleo, '€109.03 Your total costs: €347.25 You owe €218.22');
  });

  await test.step('Cleo pays Noor by iDEAL', async () => {
    const { page } = cleo;
    await openPayment(page, 'You owe to Noor Settlement: London €187.75');
    await press(page, 'Pay');
    await payByBank(page, 'iDEAL', 'paid');
    await expect(page.getByText('Activate bank account')).toBeVisible();
    await press(page, 'Yes');
    await expect(heading(page, 'You paid Noor')).toBeVisible();
    await openPayment(noor.page, 'Cleo paid you Settlement: London €187.75 PAID');
  });

  await test.step('Ben and Cleo connect PayPal, and she pays him with it', async () => {
    await Promise.all([ben, cleo].map(connectPayPal));
    await openPayment(cleo.page, 'You owe to Ben Settlement: London €30.47');
    await press(cleo.page, 'Pay');
    await payByPayPal(cleo.page);
    await expect(heading(cleo.page, 'You paid Ben')).toBeVisible();
    await openPayment(ben.page, 'Cleo paid you Settlement: London €30.47 PAID');

    await forEverybody(async (traveller) => {
      await traveller.page.goto('/');
      await expectSettlement(traveller, 'You are even');
    });
  });

  await test.step('Cleo asks for a €45 photo book outside the list, and Ben pays his third', async () => {
    const { page } = cleo;
    await tab(page, 'Payments').click();
    await press(page, 'Pay & request');
    await row(page, /^Payment request/).click();
    await field(page, 'Amount').fill('45');
    await field(page, 'Description').fill('Photo book');
    await press(page, 'Add participants');
    for (const name of ['Include myself', 'Ben Smit', 'Noor Visser']) {
      await page.getByRole('checkbox', { name }).click();
    }
    await press(page, 'Add participants');
    await press(page, 'Create request');
    await expect(row(page, 'Ben Smit €15.00 PENDING')).toBeVisible();

    await openPayment(ben.page, 'Cleo Bakker requests from you Photo book €15.00');
    await press(ben.page, 'Pay €15.00');
    await press(ben.page, 'Choose payment method');
    await payByPayPal(ben.page);
    await expect(heading(ben.page, 'You paid')).toBeVisible();

    await forEverybody(async (traveller) => {
      await openPayment(traveller.page, 'Photo book');
      await expect(traveller.page.getByRole('region', { name: 'Payment request' })).toContainText(
        /€45\.00.*Total paid€30\.00/,
      );
      await traveller.page.goto('/');
    });
    await expectEverybodySees({ Noor: '€0.00', Ben: '€0.00', Cleo: '€0.00', total: '€0.00' });
  });

  expect(everybody.flatMap(({ problems }) => problems)).toEqual([]);
  await forEverybody(({ page }) => page.context().close());
});

const heading = (page: Page, name: string) => page.getByRole('heading', { name });

/** A person without an account, and a browser of their own whose errors are collected. */
async function newTraveller(browser: Browser, first_name: Name, last_name: string) {
  const page = await secondPhone(browser);
  page.setDefaultTimeout(60_000);
  const problems: string[] = [];
  page.on('pageerror', ({ message }) => problems.push(`${first_name}: ${message}`));
  page.on('console', (message) => {
    // The browser itself logs every request that fails offline or is refused.
    if (message.text().startsWith('Failed to load resource')) return;
    problems.push(`${first_name}: ${message.text()}`);
  });
  const email = `${randomUUID()}@example.com`;
  return { first_name, last_name, email, password: 'sharing-is-caring', page, problems };
}

async function registerAndLogIn(traveller: Traveller) {
  const { page, email } = traveller;
  await register(page, traveller);
  await expect(page.getByText(`We've sent a mail to:`)).toBeVisible();
  await readMail(page, email);
  await press(page, 'Continue');
  await fillInLogin(page, traveller);
}

async function backToLists(page: Page) {
  const lists = page.getByRole('heading', { name: 'Lists', exact: true });
  const back = row(page, /^Back$/);
  await expect(async () => {
    if (await back.isVisible()) await back.click({ timeout: 5000 });
    await expect(lists).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [100], timeout: 60_000 });
}

/** Without `shares`, an expense is split equally. */
type Expense = [
  description: string,
  currency: 'EUR' | 'GBP',
  amount: string,
  shares?: Partial<Record<Name, string>>,
];

/** Adds expenses that this traveller paid. Starts and ends on the lists tab. */
async function spend({ page }: Traveller, ...expenses: Expense[]) {
  await openList(page, 'London');
  for (const [description, currency, amount, shares] of expenses) {
    await startTransaction(page, description, amount);
    await chooseCurrency(page, currency);
    if (!shares) await press(page, 'Split equally');
    for (const [name, share] of Object.entries(shares ?? {})) await shareOf(page, name).fill(share);
    await saveTransaction(page, description);
  }
  await backToLists(page);
}

type Figures = Record<Name | 'total', string>;

/** Checks the balance tab, and then the traveller's own balance on the lists tab. */
async function expectFigures({ page, first_name }: Traveller, { total, ...balances }: Figures) {
  await openList(page, 'London');
  await expectBalances(page, balances);
  await tab(page, 'Balance').click();
  await expect(page.getByText('Total spent').locator('..')).toHaveText(`Total spent${total}`);
  await backToLists(page);
  await expect(row(page, /^London/)).toContainText(`My balance: ${balances[first_name]}`);
}

async function expectSettlement({ page }: Traveller, ownPart: string) {
  await openList(page, 'London');
  await tab(page, 'Settlements').click();
  const card = row(page, 'Settled by: Noor Total spent: €1,059.28');
  await expect(card.and(row(page, ownPart))).toBeVisible();
  await backToLists(page);
}

/** Starts the app again, as one does after a push message, which browsers don't get. */
async function openPayment(page: Page, name: string) {
  await page.goto('/');
  await tab(page, 'Payments').click();
  await row(page, name).click();
}

async function connectPayPal({ page, email }: Traveller) {
  await page.goto('/');
  await tab(page, 'Account').click();
  await press(page, 'Payment methods');
  await press(page, 'PayPal');
  await press(page, 'Connect PayPal');
  await signInAtPayPal(page, email);
  await expect(page.getByText('You have authorized Zelvanto')).toBeVisible();
}
