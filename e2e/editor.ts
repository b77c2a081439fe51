import { type APIRequestContext, expect, type Page } from '@playwright/test';
import { makeList, makeMember, makeMemberOf } from '../server/store/records';
import { addRecords, field, makePerson, press, signIn } from './people';

/** Signs in Noor, whose empty list "Trip" also has Ben and Cleo, and opens that list. */
export async function openNewTrip(page: Page, request: APIRequestContext) {
  const person = await makePerson(request);
  const list = makeList({ name: 'Trip' });
  const members = [
    makeMemberOf(list, person, { nickname: 'Noor' }),
    ...['Ben', 'Cleo'].map((nickname) => makeMember({ list_id: list.id, nickname })),
  ];
  await addRecords(request, { lists: [list], members });
  await signIn(page, person);
  await openList(page, 'Trip');
  return { person, list, members };
}

export async function openList(page: Page, name: string) {
  await page.getByRole('button', { name: new RegExp(`^${name} .*My balance`) }).click();
  await expect(page.getByRole('tab', { name: 'Transactions' })).toBeVisible();
}

/** Opens the editor from the list screen and fills in the description and the total. */
export async function startTransaction(page: Page, description: string, amount: string) {
  await press(page, 'Add transaction');
  await field(page, 'Description').fill(description);
  await field(page, 'Amount').fill(amount);
}

export async function chooseCurrency(page: Page, code: string) {
  await page.getByRole('button', { name: 'Currency:' }).click();
  await page
    .getByRole('radio', { name: new RegExp(code) })
    .first()
    .click();
  await expect(page.getByRole('button', { name: `Currency: ${code}` })).toBeVisible();
}

export const shareOf = (page: Page, member: string) => field(page, `${member}, Amount`);

export const itemRow = (page: Page, description: string) =>
  page.getByRole('button', { name: description });

/** Saves a new transaction and waits for its row in the list. */
export async function saveTransaction(page: Page, description: string) {
  await press(page, 'Save');
  await expect(field(page, 'Description')).toBeHidden();
  await expect(itemRow(page, description)).toBeVisible();
}

/** Checks members' balances in the balance tab, and returns to the transactions. */
export async function expectBalances(page: Page, balances: Record<string, string>) {
  await page.getByRole('tab', { name: 'Balance' }).click();
  for (const [member, balance] of Object.entries(balances)) {
    await expect(page.getByRole('button', { name: member })).toContainText(member + balance);
  }
  await page.getByRole('tab', { name: 'Transactions' }).click();
}
