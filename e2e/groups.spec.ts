import { expect, test } from '@playwright/test';
import { expectBalances, openNewTrip, saveTransaction, shareOf, startTransaction } from './editor';
import { field, press } from './people';

test('a group is created, changed to percentages and deleted', async ({ page, request }) => {
  await openNewTrip(page, request);
  await page.route('**/split_templates*', (route) => route.abort());
  await press(page, 'List info');
  await page.getByRole('button', { name: 'Manage groups' }).click();
  await expect(page.getByRole('button', { name: 'Tap to retry' })).toBeVisible();
  await page.unroute('**/split_templates*');
  await press(page, 'Tap to retry');
  await expect(page.getByText('No groups yet')).toBeVisible();

  await press(page, 'Create group');
  await field(page, 'Group name').fill('Drivers');
  await press(page, 'Noor, +1');
  await press(page, 'Noor, +1');
  await press(page, 'Ben, 0x');
  await press(page, 'Save');
  await press(page, 'Drivers, 2 Group members');
  await expect(page.getByRole('button', { name: 'Noor, 2x' })).toBeVisible();

  await press(page, 'Split by: Shares');
  await page.getByRole('radio', { name: 'Percentages' }).click();
  await press(page, 'Noor, 0%');
  await page.keyboard.type('33,333');
  await press(page, 'Ben, 0%');
  await page.keyboard.type('50\n');
  await expect(page.getByRole('button', { name: 'Ben, 50%' })).toBeFocused();
  await press(page, 'Cleo, 0%');
  await press(page, '16.67% remaining');
  await expect(page.getByRole('button', { name: 'Cleo, 16.67%' })).toBeVisible();
  await press(page, 'Save');
  await press(page, 'Drivers, 3 Group members');
  await expect(page.getByRole('button', { name: 'Noor, 33.33%' })).toBeVisible();

  await press(page, 'Delete group');
  await press(page, 'OK, remove!');
  await expect(page.getByText('No groups yet')).toBeVisible();
});

test('a group made from the editor splits an expense', async ({ page, request }) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  await press(page, 'Groups');
  await expect(page.getByText('No groups yet')).toBeVisible();

  await press(page, 'Create group');
  await field(page, 'Group name').fill('Drivers');
  await press(page, 'Ben, +1');
  await press(page, 'Ben, +1');
  await press(page, 'Cleo, +1');
  await press(page, 'Save');
  await expect(field(page, 'Description')).toHaveValue('Fuel');

  await press(page, 'Groups');
  await press(page, 'Drivers, 2 Group members');
  await expect(shareOf(page, 'Noor')).toHaveValue('');
  await expect(shareOf(page, 'Ben')).toHaveValue('60.00');
  await expect(shareOf(page, 'Cleo')).toHaveValue('30.00');
  await saveTransaction(page, 'Fuel');
  await expectBalances(page, { Ben: '-€60.00', Cleo: '-€30.00' });
});
