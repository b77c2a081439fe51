import { type BrowserContext, expect, type Page, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import { itemRow, openList, openNewTrip, saveTransaction, startTransaction } from './editor';
import { field, makePerson, press, row, shown, signIn, tab } from './people';

const blockExpenses = (page: Page) => page.route(/\/expenses(\/|$)/, (route) => route.abort());

async function openEditor(page: Page, description: string) {
  await itemRow(page, description).click();
  await press(page, 'Edit');
}

test('two tabs share one offline queue', async ({ page: first, context, request }) => {
  const { person } = await openNewTrip(first, request);
  await blockExpenses(first);
  for (const description of ['Taxi', 'Hotel']) {
    await startTransaction(first, description, '30');
    await press(first, 'Split equally');
    await saveTransaction(first, description);
  }

  // The second tab reads both entries at its start, but can't send them yet.
  const second = await context.newPage();
  await blockExpenses(second);
  await second.goto('/');
  await expect(second.getByRole('heading', { name: 'Lists' })).toBeVisible();

  await first.bringToFront();
  await openEditor(first, 'Taxi');
  await press(first, 'Delete');
  await press(first, 'Yes');
  await expect(itemRow(first, 'Hotel')).toBeVisible();
  await expect(itemRow(first, 'Taxi')).toBeHidden();
  await openEditor(first, 'Hotel');
  await field(first, 'Description').fill('Hostel');
  await press(first, 'Save');
  await expect(field(first, 'Description')).toBeHidden();

  await second.unrouteAll();
  await second.bringToFront();
  await openList(second, 'Trip');
  const posted = async () => {
    const requests: { path: string; user_id: string; body: string }[] = await (
      await request.get('/test/requests')
    ).json();
    return requests
      .filter(({ user_id, path }) => user_id === person.id && path.endsWith('/expenses'))
      .map(({ body }) => JSON.parse(body).expense.name);
  };
  await expect.poll(posted).toEqual(['Hostel']);
  await expect(itemRow(second, 'Hostel')).toBeVisible();
  await expect(itemRow(second, 'Taxi')).toBeHidden();
  await expect(itemRow(second, 'Hotel')).toBeHidden();
});

test('a tab says that another one has deleted the waiting transaction that it corrects', async ({
  page: first,
  context,
  request,
}) => {
  await openNewTrip(first, request);
  await blockExpenses(first);
  await startTransaction(first, 'Taxi', '30');
  await press(first, 'Split equally');
  await saveTransaction(first, 'Taxi');
  const second = await context.newPage();
  await blockExpenses(second);
  await second.goto('/');
  await openList(second, 'Trip');
  for (const page of [first, second]) await openEditor(page, 'Taxi');
  await press(first, 'Delete');
  await press(first, 'Yes');
  await expect(itemRow(first, 'Taxi')).toBeHidden();

  await field(second, 'Description').fill('Night taxi');
  await press(second, 'Save');
  await expect(second.getByText('Expense deleted')).toBeVisible();
  await expect(second.getByRole('tab', { name: 'Transactions' })).toBeVisible();
});

test('a tab shows its change of a transaction also if another tab sends it', async ({
  page: first,
  context,
  request,
}) => {
  const { person } = await openNewTrip(first, request);
  await startTransaction(first, 'Taxi', '30');
  await press(first, 'Split equally');
  await saveTransaction(first, 'Taxi');
  const second = await context.newPage();
  await second.goto('/');
  await openList(second, 'Trip');
  for (const page of [first, second]) await openEditor(page, 'Taxi');
  await field(first, 'Amount').fill('40');
  await field(second, 'Description').fill('Taxi home');

  // The first tab is still sending when the second one saves, and then sends that change as well.
  const slowly = { method: 'PUT', path: '/api/expenses', user_id: person.id, delayMs: 1000 };
  await request.post('/test/faults', { data: slowly });
  await press(first, 'Save');
  await press(second, 'Save');
  for (const page of [second, first]) {
    await expect(shown(page, 'Taxi home')).toBeVisible();
    await expect(shown(page, '€40.00')).toBeVisible();
  }
});

/** A change of localStorage can reach another tab late. From now on, this one learns of none. */
function missStoredTokens() {
  const { getItem } = Storage.prototype;
  const token = localStorage.getItem('oauth/token');
  Storage.prototype.getItem = function (key) {
    return key === 'oauth/token' ? token : getItem.call(this, key);
  };
  addEventListener('storage', (event) => event.stopImmediatePropagation(), true);
}

test('two tabs that wake up with an expired token stay signed in', async ({
  page: first,
  context,
  request,
}) => {
  await context.clock.install();
  await openNewTrip(first, request);
  const second = await context.newPage();
  await second.goto('/');
  await openList(second, 'Trip');
  const saves = [
    { page: first, description: 'Hotel' },
    { page: second, description: 'Taxi' },
  ];
  for (const { page, description } of saves) {
    await startTransaction(page, description, '30');
    await press(page, 'Split equally');
    await page.evaluate(missStoredTokens);
  }

  await context.clock.fastForward('09:00:00');
  for (const { page, description } of saves) await saveTransaction(page, description);
});

declare global {
  interface Window {
    /** Lets the page store what it is about to store. */
    goOn?: () => void;
  }
}

/** Reads the stored lists, items and settings as text, in a tab where the app doesn't start. */
async function readStoredState(context: BrowserContext) {
  const page = await context.newPage();
  await page.route('**/static/js/**', (route) => route.abort());
  await page.goto('/');
  const entries = await page.evaluate(() => window.storedState?.getReader().read());
  await page.close();
  return JSON.stringify(entries);
}

test('a logout also removes what another tab is just storing', async ({
  page: first,
  context,
  request,
}) => {
  const { list } = await openNewTrip(first, request);
  const second = await context.newPage();
  await second.clock.install();
  await second.goto('/');
  await expect(second.getByRole('heading', { name: 'Lists' })).toBeVisible();
  await second.evaluate(() => {
    const { encrypt } = SubtleCrypto.prototype;
    const waiting = new Promise<void>((resolve) => {
      SubtleCrypto.prototype.encrypt = async function (...args) {
        window.goOn = resolve;
        await waiting;
        return encrypt.apply(this, args);
      };
    });
  });
  await openList(second, 'Trip');
  await second.waitForFunction(() => window.goOn);
  expect(await readStoredState(context)).toContain(list.id);
  // The second tab would reload soon after the logout.
  await second.clock.pauseAt(Date.now() + 1000);

  await first.goBack();
  await tab(first, 'Account').click();
  await press(first, 'Log out');
  await expect(field(first, 'Email address')).toBeVisible();
  await second.evaluate(() => window.goOn?.());
  await second.waitForTimeout(500);
  expect(await readStoredState(context)).not.toContain(list.id);
});

/** Puts the page into the back/forward cache, or shows it again. Playwright's browsers have no such cache. */
const pass = (page: Page, type: 'pagehide' | 'pageshow') =>
  page.evaluate((name) => {
    dispatchEvent(new PageTransitionEvent(name, { persisted: true }));
  }, type);

test('a setting changes in all tabs, also in one that was in the back/forward cache', async ({
  page: first,
  context,
  request,
}) => {
  await signIn(first, await makePerson(request));
  const second = await context.newPage();
  await second.goto('/');
  for (const page of [first, second]) {
    await tab(page, 'Account').click();
    await press(page, 'Preferences');
    await row(page, 'App theme').click();
  }
  const choice = (page: Page, name: string) => page.getByRole('radio', { name });
  await choice(first, 'Dark').click();
  await expect(choice(second, 'Dark')).toBeChecked();

  await pass(second, 'pagehide');
  await choice(first, 'Light').click();
  await expect(choice(first, 'Light')).toBeChecked();
  await expect(choice(second, 'Dark')).toBeChecked();
  await pass(second, 'pageshow');
  await expect(choice(second, 'Light')).toBeChecked();
});

test('a page in the back/forward cache keeps its form when the token is renewed, and closes after a logout', async ({
  page: first,
  context,
  request,
}) => {
  // Safari sends such a page no events of the storage.
  await first.addInitScript(() =>
    addEventListener('storage', (event) => event.stopImmediatePropagation()),
  );
  await openNewTrip(first, request);
  await startTransaction(first, 'Taxi', '30');
  await pass(first, 'pagehide');

  const second = await context.newPage();
  await second.clock.install();
  await second.goto('/');
  await expect(second.getByRole('heading', { name: 'Lists' })).toBeVisible();
  const readToken = () => second.evaluate(() => localStorage.getItem('oauth/token'));
  const token = await readToken();
  await second.clock.fastForward('09:00:00');
  await tab(second, 'Account').click();
  await expect.poll(readToken).not.toBe(token);
  await pass(first, 'pageshow');
  await expect(field(first, 'Description').filter({ visible: true })).toHaveValue('Taxi');

  await pass(first, 'pagehide');
  await press(second, 'Log out');
  await expect(field(second, 'Email address')).toBeVisible();
  await pass(first, 'pageshow');
  await expect(first.locator('body')).toBeHidden({ timeout: 500 });
  await expect(field(first, 'Email address')).toBeVisible();
});

test('a duplicated tab does not open the list that the first one showed when it was last hidden', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  await openList(page, 'Lisbon');
  await page.evaluate(() => {
    const change = () => document.dispatchEvent(new Event('visibilitychange'));
    Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true });
    change();
    Reflect.deleteProperty(document, 'visibilityState');
    change();
  });
  await page.goBack();
  await openList(page, 'Board games');

  // A new window also begins with a copy of the tab's storage.
  const duplicate = page.waitForEvent('popup');
  await page.evaluate(() => {
    window.open(location.href);
  });
  await expect(await duplicate).toHaveTitle(/^Lists/);
});
