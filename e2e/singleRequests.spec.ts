/*
 * Follows single payment requests from the form to the end: paid, declined, cancelled or expired.
 * Many tests use two people with a browser each, where one makes the request and the other answers
 * it. Opening the payments starts with a full page load, so each side gets what the other has just
 * changed. Other tests put their records straight into the store, for states that would be slow or
 * impossible to reach by hand, such as an expired or a very long request.
 */
import { type APIRequestContext, type Browser, expect, type Page, test } from '@playwright/test';
import { range } from 'es-toolkit/math';
import {
  euros,
  makeBankAccount,
  makeList,
  makeMemberOf,
  makePayPalAccount,
  makeSinglePayable,
  makeSinglePaymentRequest,
} from '../server/store/records';
import { encodePayShareUrl, PayShareUrlType } from '../src/payables/payShareUrl';
import { shareOf } from './editor';
import {
  addRecords,
  field,
  fillInLogin,
  makePerson,
  press,
  readMail,
  readRecords,
  register,
  row,
  secondPhone,
  signIn,
} from './people';
import { addPicture } from './pictures';
import { payByBank, payByPayPal } from './provider';

// Needed to read the shared link back from the clipboard without a permission prompt.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] });
// Triples the time limit, as these tests walk through many screens, often in two browsers.
test.slow();

/** Noor and Ben know each other from a list, and each has a browser. */
async function meet(noorsPage: Page, browser: Browser, request: APIRequestContext) {
  const noor = await makePerson(request);
  const ben = await makePerson(request, { first_name: 'Ben', last_name: 'Smit' });
  const list = makeList();
  // Being in one list makes the two show up as participants for each other. Both get a bank and a
  // PayPal account.
  await addRecords(request, {
    lists: [list],
    members: [noor, ben].map((person) => makeMemberOf(list, person)),
    financialAccounts: [noor, ben].flatMap((one) => [makeBankAccount(one), makePayPalAccount(one)]),
  });
  const bensPage = await secondPhone(browser);
  await Promise.all([signIn(noorsPage, noor), signIn(bensPage, ben)]);
  return { noor, ben, bensPage };
}

/**
 * Takes the first visible match, because screens that are covered by another one can stay in the
 * page.
 */
const text = (page: Page, content: string | RegExp) =>
  page.getByText(content, { exact: true }).filter({ visible: true }).first();

async function openPayments(page: Page) {
  await page.goto('/');
  await page.getByRole('tab', { name: /Payments/ }).click();
}

async function openRequest(page: Page, description: string) {
  await openPayments(page);
  // The description is used as a pattern, so characters with a special meaning would have to be
  // escaped.
  await row(page, new RegExp(description)).first().click();
}

/**
 * Leaves the form open and unsent, so a test can still add participants, a picture or an option.
 */
async function startRequest(page: Page, amount: string, description: string) {
  await openPayments(page);
  await press(page, 'Pay & request');
  await row(page, /^Payment request/).click();
  await field(page, 'Amount').fill(amount);
  await field(page, 'Description').fill(description);
}

/**
 * Leaves the picker open. The test has to press 'Add participants' once more to confirm the
 * choice.
 */
async function addParticipants(page: Page, ...rows: RegExp[]) {
  await press(page, 'Add participants');
  for (const name of rows) await page.getByRole('checkbox', { name }).first().click();
}

test('a split request is followed until everybody has paid', async ({ page, browser, request }) => {
  const { bensPage } = await meet(page, browser, request);
  await startRequest(page, '40', 'Tickets');
  await addParticipants(page, /Include myself/, /Ben Smit/);
  // Only the picker's title and button: the covered form's row is hidden, though it faded in.
  await expect(page.getByText('Add participants').filter({ visible: true })).toHaveCount(2);
  await page.getByPlaceholder('Member name').fill('Cleo');
  await row(page, /Cleo/).click();
  await press(page, 'Add participants');
  // Fixes Cleo's share, which leaves €30.00 of the €40.00 for Noor and Ben.
  await shareOf(page, 'Cleo').fill('10');
  // Raises Ben from one part to two. He then bears two of three parts of €30.00, which is €20.00,
  // and Noor keeps €10.00.
  await press(page, 'Ben Smit, 1x');
  await expect(shareOf(page, 'Ben Smit')).toHaveValue('20.00');
  await press(page, 'Create request');
  await expect(text(page, 'Request sent')).toBeVisible();
  await expect(row(page, /Ben Smit €20.00 PENDING/)).toBeVisible();
  // The browser's back button skips the sent form.
  await page.goBack();
  await expect(row(page, 'Pay & request')).toBeVisible();

  // Ben's page loads afresh and finds the request that was made in the other browser.
  await openRequest(bensPage, 'Tickets');
  await press(bensPage, 'Pay €20.00');
  await field(bensPage, 'Add message (optional)').fill('See you there');
  await press(bensPage, 'Choose payment method');
  await payByBank(bensPage, 'iDEAL', 'paid');
  await expect(text(bensPage, 'You paid')).toBeVisible();

  // Cleo has no account, so Ben may pay her share.
  await openRequest(bensPage, 'Tickets');
  await row(bensPage, /Cleo €10.00/).click();
  await press(bensPage, 'Choose payment method');
  await payByPayPal(bensPage);
  await expect(text(bensPage, 'Cleo paid Noor Visser')).toBeVisible();

  await openRequest(page, 'Tickets');
  await expect(row(page, /Ben Smit €20.00 See you there PAID/)).toBeVisible();
  // The request as a whole counts as paid once Ben and Cleo have paid. Noor's own share needs no
  // payment.
  await expect(page.getByRole('status').filter({ hasText: 'PAID' })).toBeVisible();
});

test('an open request is paid through its link, then cancelled', async ({
  page,
  browser,
  request,
}) => {
  const { bensPage } = await meet(page, browser, request);
  await startRequest(page, '15', 'Gift');
  await page.getByRole('switch', { name: 'Payer may adjust amount' }).click();
  await press(page, 'Create request');
  await press(page, 'Share request');
  const readClipboard = () => page.evaluate(() => navigator.clipboard.readText());
  // Polled, because the text may reach the clipboard a moment after the press.
  await expect.poll(readClipboard).toContain('Hi, please pay me for ‘Gift’ via ');
  // The link is the last word of the message.
  const link = (await readClipboard()).split(' ').at(-1) ?? '';

  await bensPage.goto(link);
  await press(bensPage, 'Pay €15.00');
  // Differs from the €15.00 asked, so the rows below show that the amount of the payer counts.
  await field(bensPage, 'Amount').fill('17.50');
  await press(bensPage, 'Choose payment method');
  await payByPayPal(bensPage);
  await expect(text(bensPage, 'You paid')).toBeVisible();
  await press(bensPage, 'Back');
  await expect(row(bensPage, /You €17.50 PAID/)).toBeVisible();

  await openRequest(page, 'Gift');
  await expect(row(page, /Ben Smit €17.50 PAID/)).toBeVisible();
  await press(page, 'More');
  await press(page, 'Cancel request');
  await press(page, 'Yes, cancel');
  await expect(text(page, 'CANCELLED')).toBeVisible();
  await expect(row(page, /Share request|More/)).toHaveCount(0);

  // The link still opens after the cancelling, but must not offer a payment any more.
  await bensPage.goto(link);
  await expect(text(bensPage, 'CANCELLED')).toBeVisible();
  await expect(row(bensPage, /^Pay €/)).toBeHidden();
});

test('somebody without an account registers at a link and pays', async ({ page, request }) => {
  const noor = await makePerson(request);
  const gift = makeSinglePaymentRequest({ beneficiary: { user: { id: noor.id } } });
  await addRecords(request, {
    singleRequests: [gift],
    financialAccounts: [makeBankAccount(noor)],
  });
  const create = row(page, 'Create account');
  await page.goto('/');
  // Measured without a link, to compare with the screen that also explains why one should log in.
  const place = await create.boundingBox();
  await page.goto(encodePayShareUrl(PayShareUrlType.SinglePaymentRequest, gift.id, 'en'));
  // Waits until the text has faded in completely, so that the place is measured on the finished
  // screen.
  await expect(text(page, 'To open the link, log in or create an account.')).toHaveCSS(
    'opacity',
    '1',
  );
  expect(await create.boundingBox()).toEqual(place);
  await create.click();
  const ada = {
    first_name: 'Ada',
    last_name: 'Vos',
    email: `ada.${Date.now()}@example.com`,
    password: 'sharing-is-caring',
  };
  await register(page, ada);
  await expect(page.getByText(`We've sent a mail to:`)).toBeVisible();
  await readMail(page, ada.email);
  await press(page, 'Continue');
  await fillInLogin(page, ada);

  // The request opens straight after the login, so the link was remembered through the
  // registration.
  await press(page, 'Pay €10.00');
  await press(page, 'Choose payment method');
  await payByBank(page, 'iDEAL', 'paid');
  await expect(text(page, 'You paid')).toBeVisible();
});

test('a request to one person is declined with a message', async ({ page, browser, request }) => {
  const { bensPage } = await meet(page, browser, request);
  await startRequest(page, '12', 'Lunch');
  await addParticipants(page, /Ben Smit/);
  // Confirms the picker that the helper left open.
  await press(page, 'Add participants');
  await press(page, 'Create request');
  await expect(text(page, 'You request from Ben Smit')).toBeVisible();

  await openRequest(bensPage, 'Lunch');
  await press(bensPage, 'More');
  await press(bensPage, 'Decline request');
  await field(bensPage, 'Add message (optional)').fill('I paid in cash');
  // The button on the form has the same name as the one in the menu that opened it, and a question
  // follows before anything is sent.
  await press(bensPage, 'Decline request');
  await press(bensPage, 'Yes, decline');
  // The form has to be gone before Back is pressed, or the press could land on the wrong screen.
  await expect(field(bensPage, 'Add message (optional)')).toBeHidden();
  await press(bensPage, 'Back');
  await expect(row(bensPage, /You €12.00 I paid in cash DECLINED/)).toBeVisible();
  await expect(row(bensPage, /^Pay €|More/)).toHaveCount(0);

  await openRequest(page, 'Lunch');
  await expect(row(page, /Ben Smit €12.00 I paid in cash DECLINED/)).toBeVisible();
});

test('an expired request offers nothing to either side', async ({ page, browser, request }) => {
  const { noor, ben, bensPage } = await meet(page, browser, request);
  const old = makeSinglePaymentRequest({
    beneficiary: { user: { id: noor.id } },
    open: false,
    splitted: true,
    expires_at: Math.floor(Date.now() / 1000) - 1,
  });
  const share = makeSinglePayable({
    single_payment_request_id: old.id,
    amount: euros(1000),
    splitted_user: { user: { id: ben.id } },
    splitted_user_nickname: 'Ben',
  });
  await addRecords(request, { singleRequests: [old], singlePayables: [share] });

  // The one who asked and the one who should pay see the same state, and neither gets a button.
  for (const side of [page, bensPage]) {
    await side.goto(`/single_payment_requests/${old.id}`);
    await expect(text(side, 'EXPIRED')).toBeVisible();
    // The word boundary matches the button 'Pay €10.00' but not a word such as 'Payments'.
    await expect(row(side, /Pay\b|Share request|More/)).toHaveCount(0);
  }
});

test('on a long request the own share comes first, and scrolling loads the others', async ({
  page,
  request,
}) => {
  const noor = await makePerson(request);
  const clubFee = makeSinglePaymentRequest({ open: false, splitted: true });
  const shareOfMember = (index: number) =>
    makeSinglePayable({
      single_payment_request_id: clubFee.id,
      splitted_user_nickname: `Member ${index}`,
      splitted_user: index === 34 ? { user: { id: noor.id } } : null,
    });
  await addRecords(request, {
    singleRequests: [clubFee],
    singlePayables: range(70).map(shareOfMember),
  });

  await signIn(page, noor);
  await page.goto(`/single_payment_requests/${clubFee.id}`);
  await expect(row(page, /€/).first()).toHaveText(/You.*Pay/);
  await expect(row(page, /^Pay €10.00/)).toBeVisible();
  await page.mouse.move(200, 600);
  // Scrolls on until the last share appears. The short wait lets a round fail quickly, so that the
  // next one scrolls further.
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(row(page, /Member 69/)).toBeVisible({ timeout: 200 });
  }).toPass();
});

test('a request whose picture fails to upload is sent once, and gets the picture later', async ({
  page,
  request,
}) => {
  const noor = await makePerson(request);
  await addRecords(request, { financialAccounts: [makeBankAccount(noor)] });
  await signIn(page, noor);
  // Breaks just the first upload, so the second try below gets through.
  await page.route('**/image', (route) => route.abort(), { times: 1 });

  await startRequest(page, '8', 'Receipt');
  await addPicture(page);
  await press(page, 'Create request');
  await expect(text(page, "Can't establish connection.")).toBeVisible();
  // The amount shows that the sent request has opened in spite of the failed picture.
  await expect(text(page, '€8.00')).toBeVisible();
  const requests = await readRecords(request, 'singleRequests');
  // The store is shared, so the requests are narrowed down to Noor's. A failed upload must not
  // lead to a second request.
  expect(requests.filter(({ beneficiary }) => beneficiary?.user?.id === noor.id)).toHaveLength(1);

  // The picture is now added to the request that already exists, and not to a new form.
  await addPicture(page);
  await expect(row(page, /^Receipt$/)).toBeVisible();
});
