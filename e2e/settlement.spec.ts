/*
 * Checks the balances of a list, the suggested payments and the settling of the list, both on the
 * screen and in the stored records. Several tests start from the same small trip, whose records go
 * straight into the server's store before its owner signs in, and the others use the demo data.
 * Settling takes two steps: a test opens the preview with 'Settle all balances', then confirms it
 * with the shared helper. Tests about timing hold a request back in a route handler, look at the
 * screen, and let the request go on.
 */
import { type APIRequestContext, expect, type Page, type Route, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import { PEOPLE } from '../server/demo/people';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  splitEqually,
} from '../server/store/records';
import { expectBalances, itemRow, openList } from './editor';
import { addRecords, makePerson, press, readRecords, row, shown, signIn, tab } from './people';

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';
const PHOTO = { small: PIXEL, medium: PIXEL, large: PIXEL, original: PIXEL };

/** Noor is owed 70.00 and Ben 10.00; Cleo and Dirk owe 40.00 each; Eva is even, and has a photo. */
async function openTrip(page: Page, request: APIRequestContext) {
  const person = await makePerson(request);
  const list = makeList({ name: 'Trip' });
  const noor = makeMemberOf(list, person, { nickname: 'Noor' });
  const guest = (nickname: string) => makeMember({ list_id: list.id, nickname });
  const ben = guest('Ben');
  // Eva is left out, so she has no share in the expenses and stays even. The other four split
  // €110.00 into €27.50 each and €50.00 into €12.50 each, which is €40.00 a person. Noor paid
  // €110.00 and is owed €70.00, and Ben paid €50.00 and is owed €10.00.
  const travellers = [noor, ben, guest('Cleo'), guest('Dirk')];
  const expense = (name: string, payer: { id: string }, cents: number) =>
    makeExpense({
      list_id: list.id,
      name,
      payed_by_id: payer.id,
      amount: euros(cents),
      shares: splitEqually(
        euros(cents),
        travellers.map(({ id }) => id),
      ),
    });
  await addRecords(request, {
    lists: [list],
    members: [
      ...travellers,
      { ...guest('Eva'), avatar: { image: PHOTO, initials: 'E', user_id: null } },
    ],
    expenses: [expense('Hotel', noor, 11_000), expense('Dinner', ben, 5000)],
  });
  await signIn(page, person);
  await openList(page, 'Trip');
  // The tests go on from this tab, where the members are listed with their balances.
  await tab(page, 'Balance').click();
  return { list, person };
}

async function settle(page: Page) {
  await press(page, 'Settle');
  // The double-click checks that a second press does no harm: the tests that count the settlements
  // afterwards expect one.
  await row(page, 'OK, settle').dblclick();
}

async function settlementsOf(request: APIRequestContext, listId: string) {
  const rows = await readRecords(request, 'settles');
  // The store also holds the lists of other tests, so a count makes sense for one list at a time.
  return rows.filter(({ list_id }) => list_id === listId);
}

test("a member's profile shows their totals and who should pay whom", async ({ page, request }) => {
  await openTrip(page, request);

  await row(page, /Noor/).click();
  // Cleo's whole €40.00 goes to Noor. Dirk adds €30.00 to reach her €70.00, and his other €10.00
  // goes to Ben.
  await expect(row(page, 'Request Cleo €40.00')).toBeVisible();
  await expect(row(page, 'Request Dirk €30.00')).toBeVisible();
  // The pattern fixes just the start of the name, so it still finds the panel after the click has
  // added the totals.
  const panel = row(page, /^Balance €70.00/);
  await panel.click();
  await expect(panel).toHaveAccessibleName('Balance €70.00 Expenses + €110.00 Expenses - €40.00');
  await expect(shown(page, '€110.00')).toBeInViewport({ ratio: 1 });

  await row(page, 'Want to settle your balance?').click();
  await expect(page.getByText('payment requests are suggested')).toBeVisible();
  await press(page, 'Close');
  await press(page, 'Back');

  await row(page, /Cleo/).click();
  await expect(row(page, /^Balance -€40.00/)).toBeVisible();
  // A list of texts also checks the number and the order of the rows, so a third button would fail
  // here.
  await expect(row(page, /^(Request|Pay) Cleo/)).toHaveText(['Request CleoRequest', 'Pay CleoPay']);
});

// The last pattern picks the buttons whose places are compared before and after the profile
// arrives.
for (const [who, email, list, member, below] of [
  ['has payment methods', DEMO_SIGN_IN.email, 'Canal Street 12', /^Mila/, /^(Request|Pay) Mila/],
  ['has no payment method', DEMO_SIGN_IN.email, 'Padel on Tuesday', /^Daan/, /^(Request|Pay) Daan/],
  ['is the user', DEMO_SIGN_IN.email, 'Canal Street 12', /^You/, /^Pay Priya/],
  ['is the user, without a payment method', PEOPLE.emma.email, 'Mum turns sixty', /^You/, /^Want/],
] as const) {
  test(`no button moves when the profile of a member arrives who ${who}`, async ({ page }) => {
    await signIn(page, { ...DEMO_SIGN_IN, email });
    await openList(page, list);
    await tab(page, 'Balance').click();
    // The route handler just hands over the request, which then hangs until the test continues it.
    // It has to be set before the click, or the request could slip through.
    const held = new Promise<Route>((resolve) => {
      page.route('**/api/public_profiles/**', resolve);
    });
    await row(page, member).click();
    const request = await held;
    const places = async () =>
      Promise.all((await row(page, below).all()).map((button) => button.boundingBox()));

    // Reading the places doesn't wait for anything, so without this line both lists could be empty
    // and equal.
    await expect(row(page, below).first()).toBeVisible();
    const before = await places();
    await request.continue();
    await expect(page.getByText('Active since')).toBeVisible();
    expect(await places()).toEqual(before);
  });
}

test("a member's photo in the title opens once the profile has scrolled away", async ({
  page,
  request,
}) => {
  await openTrip(page, request);
  await row(page, /Eva/).click();
  const photos = page.getByRole('button', { name: 'Photo, Eva' });
  await expect(photos).toHaveCount(1);

  // A low window makes the profile long enough to scroll. The wheel acts on what is under the
  // pointer, so the mouse is moved there first.
  await page.setViewportSize({ width: 390, height: 360 });
  await page.mouse.move(200, 200);
  await page.mouse.wheel(0, 300);
  // The second button is the photo in the title, which joins the one in the profile.
  await expect(photos).toHaveCount(2);
  await photos.first().click();
  await expect(page.getByRole('dialog', { name: 'Photo, Eva' })).toBeVisible();
});

test('settling: preview, overview, report, transactions and tab', async ({ page, request }) => {
  const { list } = await openTrip(page, request);
  // Run on the preview and again on the saved settlement, which must show the same.
  const expectCards = async () => {
    for (const text of ['You are owed', 'Ben is owed by Dirk', 'Eva is even', 'Cleo owes to you']) {
      await expect(shown(page, text)).toBeVisible();
    }
    await expect(shown(page, 'to you').locator('..')).toHaveText('to you€30.00');
  };

  await press(page, 'Settle all balances');
  await expectCards();
  await settle(page);

  await expect(row(page, 'Cleo owes you €40.00 Request')).toBeVisible();
  await expect(shown(page, 'You are owed').locator('..')).toHaveText('You are owed€70.00');
  expect(await settlementsOf(request, list.id)).toHaveLength(1);
  // The payment from Dirk to Ben doesn't involve the user, so it has to be unfolded first.
  await press(page, 'Show other members');
  await expect(row(page, 'Dirk owes Ben €10.00')).toBeVisible();

  // The wait for the new tab starts together with the press. Started afterwards, it could miss the
  // tab.
  const [report] = await Promise.all([page.context().waitForEvent('page'), press(page, 'PDF')]);
  await expect(report.getByRole('listitem')).toHaveText([
    'Cleo pays Noor €40.00',
    'Dirk pays Noor €30.00',
    'Dirk pays Ben €10.00',
  ]);
  await report.close();

  await press(page, 'Settlement');
  await expectCards();
  await press(page, 'Transactions');
  await expect(itemRow(page, 'Dinner')).toBeVisible();
  await itemRow(page, 'Hotel').click();
  await expect(shown(page, 'Cleo')).toBeVisible();
  // One press for each screen above the list: the overview, the settlement, its transactions and
  // the hotel.
  for (let screens = 4; screens > 0; screens--) await press(page, 'Back');

  await expectBalances(page, { Noor: '€0.00', Dirk: '€0.00' });
  await expect(itemRow(page, 'Hotel')).toBeHidden();
  await press(page, 'Show settled transactions');
  await expect(itemRow(page, 'Hotel')).toBeVisible();
  await press(page, 'Back');

  await tab(page, 'Settlements').click();
  const card = row(page, /^Trip Settled by: Noor/);
  // Hotel and dinner make €160.00, of which Noor paid €110.00. Less her own costs of €40.00, that
  // leaves €70.00.
  await expect(card).toHaveAccessibleName(
    /Total spent: €160.00 Spent by you: €110.00 Your total costs: €40.00 You are owed €70.00/,
  );
  await card.click();
  await expect(row(page, 'Dirk owes you €30.00 Request')).toBeVisible();
});

test('a payment that was marked just now gets its date while it is shown', async ({
  page,
  request,
}) => {
  // The clock has to be replaced before the app loads, so that the app's timers run on the fake
  // one.
  await page.clock.install();
  await openTrip(page, request);
  await press(page, 'Settle all balances');
  await settle(page);
  await row(page, 'Cleo owes you').click();
  await press(page, 'Mark as paid');
  await press(page, 'OK');
  await press(page, 'Close');

  const paid = row(page, 'Cleo paid you');
  await expect(paid).toContainText('Just now');
  // Jumps three minutes ahead and fires the timers that are due. The page isn't reloaded, so the
  // text has to change by itself.
  await page.clock.fastForward('03:00');
  await expect(paid).not.toContainText('Just now');
});

test('the heading of a settlement pushes away the sticky day above it', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await openList(page, 'Canal Street 12');
  await press(page, 'Show settled transactions');
  // The sticky day is hidden from screen readers, and role locators skip such elements unless told
  // otherwise.
  const stickyDay = page
    .locator('[aria-hidden=true]')
    .getByRole('heading', { includeHidden: true })
    .filter({ visible: true });
  // The second settlement heading from the top, so there are days above it that can be stuck when
  // it arrives.
  const older = page.getByRole('heading', { name: /^Settlement:/ }).nth(1);
  const scroll = async (distance: number) => {
    await page.mouse.move(200, 600);
    await page.mouse.wheel(0, distance);
  };

  // Scrolls in steps of 300 pixels until the heading comes into view, however long the list is.
  await expect(async () => {
    await scroll(300);
    await expect(older).toBeInViewport({ timeout: 500 });
  }).toPass();
  await expect(stickyDay).toHaveCount(1);
  // To the upper edge of the list.
  const { y = 0 } = (await older.boundingBox()) ?? {};
  // A heading at 500 pixels is scrolled by 428 and ends up 72 pixels from the top.
  await scroll(y - 72);
  await expect(stickyDay).toHaveCount(0);
});

test('a settlement whose answer is lost opens, and is not made again', async ({
  page,
  request,
}) => {
  const { list, person } = await openTrip(page, request);
  await press(page, 'Settle all balances');
  // Chromium sends the request a second time by itself when the connection breaks.
  const path = `/api/lists/${list.id}/settles`;
  // Set before settling, for this user and this path. The server still makes the settlement, and
  // just its answer gets lost.
  await request.post('/test/faults', {
    data: { method: 'POST', path, user_id: person.id, drop: 'answer' },
  });
  await settle(page);

  await expect(row(page, 'Cleo owes you €40.00 Request')).toBeVisible();
  // The double-click and the repeated request together must still leave one settlement.
  expect(await settlementsOf(request, list.id)).toHaveLength(1);
});

test('going back while the list is being settled stays on the list', async ({ page, request }) => {
  await openTrip(page, request);
  const held = new Promise<Route>((resolve) => page.route('**/settles', resolve));

  await press(page, 'Settle all balances');
  await settle(page);
  const sent = await held;
  await press(page, 'Back');
  // The request is still held, so the list has to show the old balance.
  await expect(row(page, /Noor/)).toContainText('€70.00');
  await sent.continue();

  await expect(shown(page, 'This list has been settled!')).toBeVisible();
  await expect(row(page, /Noor/)).toContainText('€0.00');
  // The late answer updates the list, but must not open the overview over it.
  await expect(tab(page, 'Balance')).toBeVisible();
});
