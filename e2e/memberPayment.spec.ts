/*
 * Tests paying, requesting and recording money between members of a list, and above all that a
 * debt is charged once whatever happens on the way. openProfile prepares a debt of 20.00 and
 * returns functions that read the server's store; startPaying fills in the form up to the choice
 * of a method, and the provider helpers then answer as the bank or PayPal. Two kinds of record
 * matter: the transfer in the list and the charge that moves money for it. Tests count them on the
 * server, because a screen could look right after money moved twice.
 */
import {
  type APIRequestContext,
  type BrowserContext,
  expect,
  type Page,
  test,
} from '@playwright/test';
import {
  euros,
  makeBankAccount,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makePayPalAccount,
  splitEqually,
} from '../server/store/records';
import type { Fault } from '../server/testing/controls';
import { expectBalances, itemRow, openList } from './editor';
import {
  addRecords,
  field,
  goBackFrom,
  listenToConsole,
  makePerson,
  press,
  readRecords,
  row,
  shown,
  signIn,
} from './people';
import { answerBank, payByBank, payByPayPal } from './provider';
import { addSoftKeyboard, KEYBOARD_HEIGHT } from './softKeyboard';

/** Signs in Noor and opens her own profile. She owes Ben 20.00, or with `isOwed` he owes her. */
async function openProfile(page: Page, request: APIRequestContext, { isOwed = false } = {}) {
  // The first person is the one who signs in, and the functions returned below refer to people[0]
  // too.
  const people = [
    await makePerson(request),
    await makePerson(request, { first_name: 'Ben' }),
  ] as const;
  const list = makeList({ name: 'Trip' });
  const noor = makeMemberOf(list, people[0], { nickname: 'Noor' });
  const ben = makeMemberOf(list, people[1], { nickname: 'Ben' });
  // One of the two paid 40.00 for both, so 20.00 is owed. Cleo has no share and starts at 0.00.
  // Both people get a bank and a PayPal account, so that tests can choose either way of paying.
  await addRecords(request, {
    lists: [list],
    members: [noor, ben, makeMember({ list_id: list.id, nickname: 'Cleo' })],
    expenses: [
      makeExpense({
        list_id: list.id,
        payed_by_id: isOwed ? noor.id : ben.id,
        amount: euros(4000),
        shares: splitEqually(euros(4000), [noor.id, ben.id]),
      }),
    ],
    financialAccounts: people.flatMap((one) => [makeBankAccount(one), makePayPalAccount(one)]),
  });
  await signIn(page, people[0]);
  await openProfileOfNoor(page);

  return {
    fail: (fault: Fault) =>
      request.post('/test/faults', { data: { ...fault, user_id: people[0].id } }),
    listId: list.id,
    // Reads the store anew on each call. Deleted transfers are included and can be told by their
    // status.
    transfers: async () =>
      (await readRecords(request, 'listPayments')).filter(({ list_id }) => list_id === list.id),
    /** The payments for which money has left the payer's account. */
    charges: async () =>
      (await readRecords(request, 'payments')).filter(
        ({ payer, state }) =>
          payer?.user?.id === people[0].id && (state === 'processing' || state === 'paid'),
      ),
  };
}

async function openProfileOfNoor(page: Page) {
  await openList(page, 'Trip');
  await page.getByRole('tab', { name: 'Balance' }).click();
  await row(page, /Noor/).click();
}

/**
 * A page of the same context shares its cookies and storage, so Noor is signed in here too. It
 * loads its own copy of the list, which can grow old while the first page goes on.
 */
async function openSecondTab(context: BrowserContext) {
  const page = await context.newPage();
  await page.goto('/');
  await openProfileOfNoor(page);
  return page;
}

/**
 * The amount comes from the debt. Pressing Pay leads to the choice of a method; with a bank, the
 * transfer is sent to the server only by the later press on "Pay with your bank".
 */
async function startPaying(page: Page) {
  await row(page, 'Pay Ben €20.00').click();
  await expect(field(page, 'Amount')).toHaveValue('20.00');
  await field(page, 'Add message').fill('For the hotel');
  await press(page, 'Pay');
}

/**
 * The bank's answer, the state in which the transfer ends, and the text on its screen. A failed
 * and a cancelled payment end alike.
 */
const OUTCOMES = [
  ['paid', 'paid', 'Paid'],
  ['pending', 'processing', 'Your payment is being processed...'],
  ['failed', 'unpaid', 'Cancelled'],
  ['cancelled', 'unpaid', 'Cancelled'],
] as const;

for (const method of ['iDEAL', 'Bancontact'] as const) {
  for (const [outcome, state, text] of OUTCOMES) {
    test(`paying a member through ${method}: ${outcome}`, async ({ page, request }) => {
      const { transfers, charges } = await openProfile(page, request);
      await startPaying(page);
      await payByBank(page, method, outcome);

      await expect(shown(page, 'For the hotel')).toBeVisible();
      await expect(shown(page, text)).toBeVisible();
      // The transfer is there whatever the bank answered, as unpaid after a failure, while a
      // charge may exist only for the other outcomes. Matching against an array also checks its
      // length.
      expect(await transfers()).toMatchObject([{ state, amount: euros(2000) }]);
      expect(await charges()).toMatchObject(
        state === 'unpaid' ? [] : [{ payment_type: method.toLowerCase(), amount: euros(2000) }],
      );
    });
  }
}

test('a transfer whose payment failed is only on its own screen, which deletes it', async ({
  page,
  request,
}) => {
  const { transfers } = await openProfile(page, request);
  await startPaying(page);
  await payByBank(page, 'iDEAL', 'failed');
  await expect(shown(page, 'Cancelled')).toBeVisible();
  await expect(shown(page, 'Delete')).toBeVisible();
  await expect(shown(page, 'Edit')).toBeHidden();
  // The lists visited next do not show this transfer, so its address is kept for the way back.
  const address = page.url();

  await page.goto('/');
  await openList(page, 'Trip');
  // Groceries has to show first, or the transfer could be absent merely because the list has not
  // loaded.
  await expect(itemRow(page, 'Groceries')).toBeVisible();
  await expect(itemRow(page, 'For the hotel')).toBeHidden();
  await page.goto('/');
  await page.getByRole('tab', { name: /Payments/ }).click();
  await expect(row(page, /For the hotel/)).toBeHidden();

  await page.goto(address);
  await press(page, 'Delete');
  await press(page, 'Yes');
  await expect(itemRow(page, 'Groceries')).toBeVisible();
  expect(await transfers()).toMatchObject([{ status: 'deleted' }]);
});

test('a debt whose payment is still processed is not paid again, in any browser tab', async ({
  page,
  context,
  request,
}) => {
  const { charges } = await openProfile(page, request);
  // Opened before the payment, so this page still holds the state from before it.
  const other = await openSecondTab(context);
  await startPaying(page);
  await payByBank(page, 'iDEAL', 'pending');
  await expect(shown(page, 'Your payment is being processed...')).toBeVisible();
  // The first Escape closes the dialog and the second one the screen behind it. Without the wait
  // in between, both could go to the dialog.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.keyboard.press('Escape');

  // A payment in progress leaves the debt at 20.00, so the form opens as before. The last press
  // has to lead to the running payment instead of starting another.
  for (const tab of [page, other]) {
    await startPaying(tab);
    await press(tab, 'iDEAL');
    await press(tab, 'Pay with your bank');
    await expect(shown(tab, 'Your payment is being processed...')).toBeVisible();
  }
  expect(await charges()).toHaveLength(1);
});

test('a debt is not paid again from a form that was open before another browser tab paid it', async ({
  page,
  context,
  request,
}) => {
  const { charges } = await openProfile(page, request);
  const other = await openSecondTab(context);
  // Stops at the choice of a method with nothing sent, so this form knows nothing of the payment
  // that follows in the first tab.
  await startPaying(other);

  await startPaying(page);
  await payByBank(page, 'iDEAL', 'paid');
  await expect(shown(page, 'Paid')).toBeVisible();

  await press(other, 'iDEAL');
  await press(other, 'Pay with your bank');
  await expect(shown(other, 'Paid')).toBeVisible();
  expect(await charges()).toHaveLength(1);
});

test('a small phone’s keyboard leaves the amount in view', async ({ page, request }) => {
  const height = 600;
  await page.setViewportSize({ width: 360, height });
  await addSoftKeyboard(page);
  await openProfile(page, request);
  await row(page, 'Pay Ben €20.00').click();
  await field(page, 'Amount').click();
  // Focusing the field brings up the keyboard, and the app has to give up that much of its 600
  // pixels. Otherwise the amount could count as in view while lying behind the keys.
  await expect(page.locator('#root')).toHaveCSS('height', `${height - KEYBOARD_HEIGHT}px`);
  await expect(field(page, 'Amount')).toBeInViewport({ ratio: 1 });
});

test('paying through PayPal evens the balances', async ({ page, request }) => {
  const { charges } = await openProfile(page, request);
  await startPaying(page);
  await payByPayPal(page);
  await expect(shown(page, 'Paid')).toBeVisible();
  expect(await charges()).toMatchObject([{ payment_type: 'paypal', state: 'paid' }]);

  await page.goto('/');
  await openList(page, 'Trip');
  await expectBalances(page, { Noor: '€0.00', Ben: '€0.00' });
});

test('closing a payment after the bank leads back to where it began', async ({ page, request }) => {
  await openProfile(page, request);
  await expect(page).toHaveTitle(/^Balance/);
  await startPaying(page);
  await payByBank(page, 'iDEAL', 'paid');
  await expect(shown(page, 'Paid')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.keyboard.press('Escape');
  // Had the payment's own pages stayed in the history, going back from the profile would show one
  // of them instead of the list.
  await goBackFrom(page, '/member-profile');
  await expect(page).toHaveTitle(/^Trip/);
});

test('a reload and the back button after the bank move no more money', async ({
  page,
  request,
}) => {
  const { transfers, charges } = await openProfile(page, request);
  await startPaying(page);
  await press(page, 'iDEAL');
  await press(page, 'Pay with your bank');
  await page.waitForURL(/payment-page/);
  // Kept in order to visit the bank's page once more after it has been paid.
  const bank = page.url();
  await answerBank(page, 'paid');
  await expect(shown(page, 'Paid')).toBeVisible();

  await page.reload();
  await expect(shown(page, 'Paid')).toBeVisible();
  await page.goto(bank);
  await expect(page.getByText('This has been paid already.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pay', exact: true })).toBeHidden();
  await page.goBack();
  await expect(shown(page, 'Paid')).toBeVisible();
  expect(await transfers()).toHaveLength(1);
  expect(await charges()).toHaveLength(1);
});

for (const drop of ['request', 'answer'] as const) {
  test(`each ${drop} of a bank payment is lost in turn; Ben is paid once`, async ({
    page,
    request,
  }) => {
    const { listId, transfers, charges } = await openProfile(page, request);
    await startPaying(page);
    await press(page, 'iDEAL');
    // The app looks for the transfer, and asks twice. If it found it, it would go on by itself.
    await page.route('**/api/list_payments/*', (route) => route.abort(), { times: 2 });

    // A payment sends these three requests in this order. Each round loses the next one, while the
    // earlier ones, whose routes are used up, get through. So the first press fails at the
    // transfer, the second at the payment, the third at the capture, and the double click below
    // meets no obstacle.
    for (const path of [`/lists/${listId}/list_payments`, '/payments', '/payments/*/capture']) {
      // Not the server's faults: Chromium by itself repeats a request whose connection was dropped.
      await page.route(
        `**/api${path}`,
        async (route) => {
          // Here the server does its work and only the reply is lost. The app cannot tell this
          // from a request that never arrived, so repeating it must not create a second record.
          if (drop === 'answer') await route.fetch();
          await route.abort();
        },
        { times: 1 },
      );
      // Listens before the press, so that a quick failure is not missed, and ignores failed
      // requests that are not a POST.
      const failure = page.waitForEvent('requestfailed', (sent) => sent.method() === 'POST');
      await press(page, 'Pay with your bank');
      await failure;
    }
    await row(page, 'Pay with your bank').dblclick();
    await answerBank(page, 'paid');
    await expect(shown(page, 'Paid')).toBeVisible();
    expect(await transfers()).toHaveLength(1);
    expect(await charges()).toHaveLength(1);
  });
}

test('a transfer is marked as paid once, then edited and deleted', async ({ page, request }) => {
  const messages = listenToConsole(page);
  const { transfers } = await openProfile(page, request);
  await row(page, 'Pay Ben €20.00').click();
  await field(page, 'Add message').fill('Cash');
  await press(page, 'Pay to: Ben');
  await page.getByRole('radio', { name: /Cleo.*€0.00/ }).click();
  await press(page, 'Currency: EUR');
  await page.getByRole('radio', { name: /USD/ }).first().click();
  // The amount is in dollars, at a rate of 1.09 to the euro: 10.90 becomes 10.00, and 21.80
  // further down becomes 20.00.
  await field(page, 'Amount').fill('10.90');
  await expect(shown(page, '-€10.00')).toHaveCount(2);
  await row(page, 'Mark as paid').dblclick();

  await expect(shown(page, 'Marked as Paid')).toBeVisible();
  expect(await transfers()).toMatchObject([{ name: 'Cash', state: 'marked', amount: euros(1000) }]);

  await press(page, 'Edit');
  await field(page, 'Amount').fill('21.80');
  await press(page, 'Save');
  await expect(
    page.getByRole('region', { name: 'Money transfer' }).getByText('$21.80'),
  ).toBeVisible();
  await page.goto('/');
  await openList(page, 'Trip');
  // The 20.00 lifts Noor from -20.00 to zero and takes Cleo from zero to -20.00. Deleting the
  // transfer has to undo both.
  await expectBalances(page, { Noor: '€0.00', Cleo: '-€20.00' });

  await itemRow(page, 'Cash').click();
  await press(page, 'Edit');
  await press(page, 'Delete');
  await press(page, 'Yes');
  await expectBalances(page, { Noor: '-€20.00', Cleo: '€0.00' });
  // The record stays in the store with a new status and no longer counts in the balances.
  expect(await transfers()).toMatchObject([{ status: 'deleted' }]);
  expect(messages).toEqual([]);
});

test('a request that failed halfway goes on with its transfer', async ({ page, request }) => {
  const { fail, transfers } = await openProfile(page, request, { isOwed: true });
  await row(page, 'Request Ben €20.00').click();
  // The transfer is created under another path, below /lists, so that step succeeds and the one
  // after it fails.
  await fail({ method: 'POST', path: '/api/list_payments/', status: 503 });
  await press(page, 'Send request');
  await expect(page.getByText(/establish connection/)).toBeVisible();
  // The second try has to go on with the transfer that exists already, and a double click must not
  // add another.
  await row(page, 'Send request').dblclick();

  await expect(page.getByText('Request sent to Ben')).toBeVisible();
  await expect(row(page, 'Cancel request')).toBeVisible();
  // After a reload, the request can no longer come from the memory of the page.
  await page.reload();
  await expect(shown(page, '€20.00')).toBeVisible();
  expect(await transfers()).toMatchObject([{ state: 'unpaid', amount: euros(2000) }]);
});
