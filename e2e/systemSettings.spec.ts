import { expect, test } from '@playwright/test';
import { openNewTrip } from './editor';
import { press } from './people';

test('high contrast shows what is a button and which option is chosen', async ({
  page,
  request,
}) => {
  await page.emulateMedia({ forcedColors: 'active' });
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  const outlineOf = (name: string) => expect(page.getByRole('radio', { name }));
  await outlineOf('Expense').toHaveCSS('outline', /solid 4px$/);
  await outlineOf('Income').toHaveCSS('outline', /solid 1px$/);
  await expect(page.getByRole('button', { name: 'Save' })).toHaveCSS('outline', /solid 1px$/);
});
