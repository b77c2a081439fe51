import { expect, type Locator, type Page, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import { makeDebts } from '../server/testing/debts';
import { openNewTrip, saveTransaction, shareOf, startTransaction } from './editor';
import { addRecords, field, makePerson, press, row, signIn } from './people';

const openPreferences = async (page: Page) => {
  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, 'Preferences');
  await expect(page).toHaveTitle(/Preferences/);
};

test('a deep link opens its screen on top of the lists, also after a reload', async ({
  page,
  request,
}) => {
  const person = await makePerson(request);
  const { records, paymentRequestId } = makeDebts(person, await makePerson(request));
  await addRecords(request, records);
  await signIn(page, person);
  await page.goto(`/payment_requests/${paymentRequestId}`);
  await expect(page).toHaveTitle(/Payment request/);
  await page.reload();
  await expect(page).toHaveTitle(/Payment request/);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
});

test("the browser's back and forward buttons navigate between screens", async ({
  page,
  request,
}) => {
  await signIn(page, await makePerson(request));
  await openPreferences(page);
  await page.goBack();
  await expect(page).toHaveTitle(/Account/);
  await page.goForward();
  await expect(page).toHaveTitle(/Preferences/);
});

test("the browser's back button still works after a reload", async ({ page, request }) => {
  await signIn(page, await makePerson(request));
  await openPreferences(page);
  await page.reload();
  await expect(page).toHaveTitle(/Preferences/);
  await page.goBack();
  await expect(page).toHaveTitle(/Account/);
  // Preferences can't be opened again, so its history entry leads back to this screen.
  await page.goForward();
  await expect(page).toHaveURL('/');
  await page.goBack();
  await expect(page).toHaveTitle(/Lists/);
});

test('"back" leaves the app from the lists, after a sign-in and after a sheet', async ({
  page,
}) => {
  const leave = async () => {
    await row(page, 'Archived (2)').click();
    await expect(page).toHaveTitle(/Archived/);
    await page.goBack();
    await expect(page).toHaveTitle(/Lists/);
    await page.goBack();
    await expect(page).toHaveURL('about:blank');
  };
  await signIn(page, DEMO_SIGN_IN);
  await leave();

  await page.goto('/');
  await row(page, /^Lisbon/).click({ button: 'right' });
  await press(page, 'Cancel');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await leave();
});

test('a session that ends while a list is open leads to the login', async ({ page, context }) => {
  await context.clock.install();
  await signIn(page, DEMO_SIGN_IN);
  await row(page, /^Lisbon/).click();
  await expect(page).toHaveTitle(/Lisbon/);
  const answer = { status: 400, json: { error: 'invalid_grant' } };
  await page.route('**/oauth/token', (route) => route.fulfill(answer));
  await context.clock.fastForward('09:00:00');
  await expect(page).toHaveURL('/login');
});

test('after a sign-out, "back" and "forward" open nothing of the account', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await openPreferences(page);
  await page.goBack();
  await expect(page).toHaveTitle(/Account/);
  await row(page, 'Log out').click();
  await expect(page).toHaveURL('/login');
  await page.goForward();
  await expect(page).toHaveURL('/login');
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('the second click of a double-click does not hit the newly opened screen', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  await page.getByRole('button', { name: 'Archived (2)' }).dblclick();
  await expect(page).toHaveTitle(/Archived/);
  await page.goBack();
  await expect(page).toHaveTitle(/Lists/);
});

/** A finger that taps twice in the same moment of the browser's clock, however slow the machine is. */
async function quickFinger(page: Page) {
  const session = await page.context().newCDPSession(page);
  const timestamp = Date.now() / 1000;
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp });
  return async (target: Locator) => {
    const { x = 0, y = 0 } = (await target.boundingBox()) ?? {};
    await Promise.all([touch('touchStart', { x: x + 20, y: y + 20 }), touch('touchEnd')]);
    // The browser answers this only after the tap's click.
    await page.mouse.move(0, 0);
  };
}

const countEveryClickAs = (page: Page, count: number) =>
  page.evaluate((value) => Object.defineProperty(UIEvent.prototype, 'detail', { value }), count);

test('the second tap of a double tap does not hit the newly opened sheet', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await page.getByRole('tab', { name: 'Payments' }).click();
  await row(page, /^Sofia requests from you/).click();
  const pay = page.getByRole('button', { name: 'Pay', exact: true });
  const cancel = page.getByRole('dialog').getByRole('button', { name: 'Cancel' });
  const tap = await quickFinger(page);
  // As Safari on iPhones does.
  await countEveryClickAs(page, 1);
  await tap(pay);
  await expect(cancel).toBeInViewport({ ratio: 1 });
  await tap(pay);
  await cancel.click();
  await expect(page).toHaveTitle(/Payment request/);
});

test('the second click on "Choose from library" does not log out beneath it', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, 'Edit Picture');
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Choose from library' }).dblclick();
  await (await chooser).setFiles('src/assets/img/icon.png');
  await expect(page.getByRole('button', { name: 'Done' })).toBeVisible();
});

test('quick taps on the shares of two members both count', async ({ page, request }) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  const tap = await quickFinger(page);
  await tap(row(page, 'Ben, 0x'));
  // Chrome on Android counts on for a tap that is up to 100 pixels away.
  await countEveryClickAs(page, 2);
  await tap(row(page, 'Cleo, 0x'));
  await expect(shareOf(page, 'Ben')).toHaveValue('45.00');
  await expect(shareOf(page, 'Cleo')).toHaveValue('45.00');
});

test('a double-click on a button that turns into its opposite counts once', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  await row(page, 'Split equally').dblclick();
  await expect(row(page, 'Clear')).toBeFocused();
  await expect(shareOf(page, 'Ben')).toHaveValue('30.00');
  await row(page, 'Ben, 1x').dblclick();
  await expect(shareOf(page, 'Cleo')).toHaveValue('45.00');

  await row(page, 'Choose category').click();
  const folded = page.getByRole('button', { expanded: false });
  const count = await folded.count();
  await folded.first().dblclick();
  await expect(folded).toHaveCount(count - 1);
});

test('a double-click on a switch or a checkbox counts once', async ({ page }) => {
  await page.goto('/');
  await press(page, 'Create account');
  const news = page.getByRole('checkbox');
  await expect(news).toBeChecked();
  await news.dblclick();
  await expect(news).not.toBeChecked();
});

test('a double tap on a checkbox counts once on a busy iPhone', async ({ page }) => {
  await page.goto('/');
  await press(page, 'Create account');
  const news = page.getByRole('checkbox');
  await expect(news).toBeChecked();
  const tap = await quickFinger(page);
  await countEveryClickAs(page, 1);
  // Both taps then come before the first click.
  await page.evaluate(() => {
    const work = () => {
      for (const end = Date.now() + 500; Date.now() < end; );
    };
    document.addEventListener('touchstart', work, { once: true });
  });
  await Promise.all([tap(news), tap(news)]);
  await expect(news).not.toBeChecked();
  await news.click();
  await expect(news).toBeChecked();
});

test('a quick tap where the next friend was does not undo the first pick', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await page.getByRole('tab', { name: 'Payments' }).click();
  await press(page, 'Pay & request');
  await row(page, /^Payment request/).click();
  await press(page, 'Add participants');
  const daan = page.getByRole('checkbox', { name: 'Daan Bakker' });
  const tap = await quickFinger(page);
  // Waits until the screen has slid in.
  await daan.hover();
  await tap(daan);
  // The strip with this button unfolds above the friends, and moves them down by more than a row.
  await page.getByRole('button', { name: 'Clear: Daan Bakker' }).click({ trial: true });
  await countEveryClickAs(page, 2);
  await tap(daan);
  await expect(daan).toBeChecked();
});

test('a double-click on "Back" goes up two screens, but does not leave a form', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  const back = page.getByRole('button', { name: 'Back' }).filter({ visible: true });
  await openPreferences(page);
  await row(page, 'Preferred language').click();
  await expect(page).toHaveTitle(/Preferred language/);
  await back.dblclick();
  await expect(page).toHaveTitle(/Account/);

  await page.getByRole('tab', { name: 'Payments' }).click();
  await press(page, 'Pay & request');
  await row(page, /^Direct payment/).click();
  await row(page, /^Mila/).first().click();
  await field(page, 'Amount').fill('12');
  await row(page, 'Currency:').click();
  await expect(page).toHaveTitle(/Choose currency/);
  await back.dblclick();
  await expect(page).toHaveTitle(/^Pay /);
  await expect(field(page, 'Amount')).toHaveValue(/^12/);
});

// In these two, the form is the first that is filled in since the app started.
test('a double-click on "Back" does not leave the login form beneath', async ({ page }) => {
  await page.goto('/');
  await press(page, 'Log in');
  await field(page, 'Email address').fill('robin');
  await page.getByRole('link', { name: 'Forgot password?' }).click();
  await expect(page).toHaveTitle(/Forgot password/);
  await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).dblclick();
  await expect(page).toHaveTitle(/Log in/);
  await expect(field(page, 'Email address')).toHaveValue('robin');
});

test('the Escape key does not close a half-typed list', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await page.goto('/lists/create');
  await field(page, 'List name').fill('Trip');
  // A field keeps its own Escape key from the screen.
  await field(page, 'List name').press('Tab');
  await page.keyboard.press('Escape');
  await field(page, 'List name').press('End');
  await page.keyboard.type(' to Rome');
  await expect(field(page, 'List name')).toHaveValue('Trip to Rome');
});

test('the back button closes an open sheet before it leaves the screen', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await press(page, 'Archived (2)');
  await expect(page).toHaveTitle(/Archived/);
  await page
    .getByRole('button', { name: /My balance/ })
    .first()
    .click({ button: 'right' });
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page).toHaveTitle(/Archived/);
  await page.goBack();
  await expect(page).toHaveTitle(/Lists/);
});

test('in a browser like Safari 16, "back" closes only the sheet above a form', async ({
  page,
  request,
}) => {
  await page.addInitScript(() => {
    for (const name of ['showPopover', 'hidePopover'] as const) {
      Reflect.deleteProperty(HTMLElement.prototype, name);
    }
    Object.defineProperty(window, 'navigation', { value: undefined });
  });
  await openNewTrip(page, request);
  await startTransaction(page, 'Taxi', '30');
  await press(page, 'Split equally');
  await press(page, 'Edit Picture');
  await expect(page.getByRole('dialog')).toBeVisible();
  // As somebody does who chooses an older page from the button's menu.
  await page.evaluate(() => history.go(-2));
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await saveTransaction(page, 'Taxi');
  await page.goBack();
  await expect(page).toHaveTitle(/Lists/);
});

test('later screens are prefetched after the splash screen and open offline', async ({ page }) => {
  // Fonts that never arrive keep the splash screen up for three seconds.
  await page.route('**/*.ttf', () => undefined);
  const prefetch = page.waitForRequest(/screenBundle/);
  await page.goto('/', { waitUntil: 'commit' });
  const request = await prefetch;
  expect(await page.locator('#splash').count()).toBe(0);

  await (await request.response())?.finished();
  await page.context().setOffline(true);
  await press(page, 'Log in');
  await expect(field(page, 'Password')).toBeVisible();
});

test('a later screen opens although its code fails to load at first', async ({ page }) => {
  // The prefetch and the first attempt of the press.
  await page.route(/screenBundle/, (route) => route.abort(), { times: 2 });
  await page.goto('/');
  await press(page, 'Log in');
  await expect(field(page, 'Password')).toBeVisible();
});
