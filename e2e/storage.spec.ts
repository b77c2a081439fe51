import { expect, type Page, test } from '@playwright/test';
import { makeExpense } from '../server/store/records';
import { itemRow, openList, openNewTrip, saveTransaction, startTransaction } from './editor';
import { addRecords, field, makePerson, press, signIn, tab } from './people';

const REFUSALS = {
  'site data is blocked': () => {
    const refuse = () => {
      throw new DOMException('Access is denied for this document.', 'SecurityError');
    };
    for (const name of ['localStorage', 'sessionStorage', 'indexedDB']) {
      Object.defineProperty(window, name, { get: refuse });
    }
    LockManager.prototype.request = refuse;
  },
  'the database never answers': () => {
    IDBFactory.prototype.open = () => ({}) as IDBOpenDBRequest;
  },
  'there is no https': () => {
    Reflect.deleteProperty(Navigator.prototype, 'locks');
    Reflect.deleteProperty(Crypto.prototype, 'subtle');
    Reflect.deleteProperty(Crypto.prototype, 'randomUUID');
  },
};

for (const [name, refuse] of Object.entries(REFUSALS)) {
  test(`the app works while ${name}, and says what it can't keep`, async ({
    page,
    context,
    request,
  }) => {
    await page.addInitScript(refuse);
    const warning = page.getByText("can't save changes that you make offline");
    await openNewTrip(page, request);
    await startTransaction(page, 'Taxi', '30');
    await press(page, 'Split equally');
    await saveTransaction(page, 'Taxi');

    await startTransaction(page, 'Hotel', '90');
    await press(page, 'Split equally');
    // The warning after the sign-in.
    await expect(warning).toBeHidden();
    await context.setOffline(true);
    await press(page, 'Save');
    await expect(warning).toBeVisible();
    await expect(field(page, 'Description')).toHaveValue('Hotel');
    await context.setOffline(false);
    // The button ignores a press right after a save.
    await page.waitForTimeout(300);
    await saveTransaction(page, 'Hotel');
  });
}

test('a transaction is kept offline although the browser has closed the database', async ({
  page,
  context,
  request,
}) => {
  await page.addInitScript(() => {
    const { transaction } = IDBDatabase.prototype;
    let closed: IDBDatabase | undefined;
    addEventListener('close-database', () => {
      closed = undefined;
      IDBDatabase.prototype.transaction = function (...args) {
        closed ??= this;
        if (closed === this) this.close();
        return transaction.apply(this, args);
      };
    });
  });
  await openNewTrip(page, request);
  await startTransaction(page, 'Hotel', '90');
  await press(page, 'Split equally');
  await context.setOffline(true);
  await page.evaluate(() => dispatchEvent(new Event('close-database')));
  await saveTransaction(page, 'Hotel');

  await context.setOffline(false);
  await page.reload();
  await expect(itemRow(page, 'Hotel')).toBeVisible();
});

const stopFinishingWrites = (page: Page) =>
  page.evaluate(() => {
    Object.defineProperty(IDBTransaction.prototype, 'oncomplete', { set: () => undefined });
  });

test('the app goes on with a new token although the database no longer finishes a write', async ({
  page,
  context,
  request,
}) => {
  await context.clock.install();
  const { list } = await openNewTrip(page, request);
  await page.goBack();
  await stopFinishingWrites(page);
  await context.clock.fastForward('09:00:00');
  await addRecords(request, { expenses: [makeExpense({ list_id: list.id, name: 'Hotel' })] });
  await openList(page, 'Trip');
  await expect(itemRow(page, 'Hotel')).toBeVisible();
});

test('a sign-out does not wait for the database', async ({ page, context, request }) => {
  await context.clock.install();
  await signIn(page, await makePerson(request));
  await tab(page, 'Account').click();
  await expect(page).toHaveTitle(/Account/);
  await stopFinishingWrites(page);
  // While the clock stands still, nothing gives up waiting.
  await context.clock.pauseAt(Date.now() + 3_600_000);
  await press(page, 'Log out');
  await expect(page).toHaveTitle(/Log in/);
});
