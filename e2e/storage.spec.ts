import { expect, test } from '@playwright/test';
import { itemRow, openNewTrip, saveTransaction, startTransaction } from './editor';
import { press } from './people';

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
