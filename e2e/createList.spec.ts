import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import { makeList, makeMemberOf } from '../server/store/records';
import { expectBalances, itemRow, openList } from './editor';
import { addRecords, field, makePerson, press, secondPhone, signIn } from './people';
import { addPicture } from './pictures';

const listRows = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name} .*My balance`) });

/** Signs in Noor, who shares "Home" with Mila, and opens the form of a new list. */
async function startNewList(page: Page, request: APIRequestContext) {
  const noor = await makePerson(request);
  const mila = await makePerson(request, { first_name: 'Mila', last_name: 'Novak' });
  const home = makeList({ name: 'Home' });
  const members = [noor, mila].map((person) => makeMemberOf(home, person));
  await addRecords(request, { lists: [home], members });
  await signIn(page, noor);
  await page.getByRole('button', { name: 'Add new list' }).first().click();
  return { noor, mila };
}

async function chooseFile(page: Page, name: string, text: string) {
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Choose file');
  await (await chooser).setFiles({ name, mimeType: 'text/csv', buffer: Buffer.from(text) });
}

test('a new list gets a picture, a currency and members, and the friend sees it', async ({
  page,
  request,
  browser,
}) => {
  const { mila } = await startNewList(page, request);
  await addPicture(page);
  await field(page, 'List name').fill('Boston');
  await field(page, 'List name').press('Enter');
  await expect(field(page, 'List name')).not.toBeFocused();
  await page.getByRole('button', { name: /^Currency [A-Z]{3}$/ }).click();
  await page.getByRole('radio', { name: /^USD/ }).first().click();
  await expect(page.getByRole('button', { name: 'Currency USD' })).toBeVisible();
  await press(page, 'Next');
  await expect(page.getByText('1 member')).toBeVisible();

  await press(page, 'Add members');
  await page.getByRole('checkbox', { name: 'Mila Novak' }).click();
  await page.getByRole('searchbox', { name: 'Member name' }).fill('Ben');
  await press(page, 'Add `Ben`');
  await press(page, 'Add members');
  await expect(page.getByText('Mila is now on this list')).toBeVisible();
  await expect(page.getByText('This member requires a list invitation')).toBeVisible();
  await press(page, 'Back');
  await expect(page.getByText('3 members')).toBeVisible();
  await press(page, 'Done');
  await expect(page.getByRole('tab', { name: 'Transactions' })).toBeVisible();
  await page.goBack();
  await expect(listRows(page, 'Boston')).toBeVisible();

  const milasPage = await secondPhone(browser);
  await signIn(milasPage, mila);
  await openList(milasPage, 'Boston');
  const picture = milasPage.getByRole('button', { name: 'Photo, Boston' }).locator('img');
  await expect(picture).toHaveAttribute('src', /\/pictures\//);
  await expectBalances(milasPage, { Noor: '$0.00', Ben: '$0.00' });
});

test('a retry after a half-failed creation makes no second list', async ({ page, request }) => {
  const { noor } = await startNewList(page, request);
  // The first of these only looks whether the list was created twice.
  const fault = { method: 'GET', path: '/api/lists/', user_id: noor.id, status: 503, times: 2 };
  await request.post('/test/faults', { data: fault });
  await field(page, 'List name').fill('Boston');
  await press(page, 'Next');
  await expect(page.getByText("Can't establish connection.")).toBeVisible();
  await press(page, 'Next');
  await expect(page.getByText('1 member')).toBeVisible();

  // The browser's back button leaves the flow: the form can't be submitted again.
  await page.goBack();
  await expect(listRows(page, 'Boston')).toHaveCount(1);
});

const EXPORT = [
  '\uFEFFDate,Description,Category,Cost,Currency,Noor V.,Ben,Cleo',
  '',
  '2024-05-01,"Pizza, wine",Dining out,100.00,EUR,66.67,-33.33,-33.34',
  '2024-05-02,Museum,General,45.00,EUR,-15.00,30.00,-15.00',
  '2024-05-03,Cleo paid Noor,Payment,20.00,EUR,-20.00,0.00,20.00',
  '',
  '2024-05-04,Total balance, , ,EUR,31.67,-3.33,-28.34',
].join('\r\n');

test("an imported list has the file's transactions and totals", async ({ page, request }) => {
  await startNewList(page, request);
  await page.getByRole('radio', { name: 'Import list' }).click();
  await chooseFile(page, 'Empty.csv', '');
  await expect(page.getByText('does not appear to be a valid')).toBeVisible();

  await chooseFile(page, 'Rome.csv', EXPORT);
  await expect(field(page, 'List name')).toHaveValue('Rome');
  await field(page, 'List name').press('Shift+Enter');
  await field(page, 'List name').press('Enter');
  await press(page, 'Pick yourself');
  await page.getByRole('radio', { name: 'Noor V.' }).click();
  await press(page, 'Import list');
  await expect(page.getByText('successfully imported')).toBeVisible();
  await press(page, 'Got it!');
  await expect(page.getByText('3 members')).toBeVisible();
  await press(page, 'Done');

  await expect(itemRow(page, 'Pizza, wine')).toBeVisible();
  await expectBalances(page, { Ben: '-€3.33', Cleo: '-€28.34' });
  await page.goBack();
  await expect(listRows(page, 'Rome')).toContainText('€31.67');
});
