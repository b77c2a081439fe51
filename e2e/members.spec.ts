import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  splitEqually,
} from '../server/store/records';
import { expectBalances, openList, saveTransaction, startTransaction } from './editor';
import {
  addRecords,
  field,
  makePerson,
  press,
  readMail,
  register,
  secondPhone,
  shown,
  signIn,
  swipeLeft,
} from './people';
import { addSoftKeyboard, KEYBOARD_HEIGHT } from './softKeyboard';

test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

const PASSWORD = 'sharing-is-caring';

const memberRow = (page: Page, nickname: string) =>
  page.getByRole('button', { name: new RegExp(`^(You )?${nickname}$`, 'i') });

/** Noor and her friend Mila share "Home". Opens the settings of Noor's other list, "Trip". */
async function openTripWithFriend(page: Page, request: APIRequestContext) {
  const noor = await makePerson(request);
  const mila = await makePerson(request, { first_name: 'Mila', last_name: 'Novak' });
  const [home, trip] = [makeList({ name: 'Home' }), makeList({ name: 'Trip' })];
  const members = [
    makeMemberOf(home, noor),
    makeMemberOf(home, mila),
    makeMemberOf(trip, noor, { nickname: 'Noor' }),
  ];
  await addRecords(request, { lists: [home, trip], members });
  await signIn(page, noor);
  await openList(page, 'Trip');
  await press(page, 'List info');
}

async function registerBen(page: Page, email: string) {
  await page.getByRole('link', { name: /create/i }).click();
  await register(page, { first_name: 'Benjamin', last_name: 'Vos', email, password: PASSWORD });
}

test('a person invited by link registers and takes the place of a typed name', async ({
  page,
  request,
  browser,
}) => {
  test.slow();
  await openTripWithFriend(page, request);
  await press(page, 'Add members');
  await page.getByRole('checkbox', { name: 'Mila Novak' }).click();
  await page.getByRole('searchbox').fill('Ben');
  await press(page, 'Add `Ben`');
  await expect(page.getByRole('searchbox')).toBeFocused();
  await press(page, 'Add members');

  const warning = page.getByText('These people haven’t been invited yet.');
  await expect(warning).toBeVisible();
  // Beside each name it would look like a button.
  await expect(shown(page, 'Invite')).toHaveCount(0);
  await press(page, 'Share list invitation');
  await expect(page.getByText(/copied/i)).toBeVisible();
  const shared = await page.evaluate(() => navigator.clipboard.readText());
  const link = shared.split(' ').at(-1) ?? '';
  await page.keyboard.press('Escape');
  await expect(warning).toBeHidden();
  await expect(page.getByText('3 members')).toBeVisible();

  await page.goBack();
  await startTransaction(page, 'Ferry', '30');
  await press(page, 'Split equally');
  await saveTransaction(page, 'Ferry');

  const ben = await secondPhone(browser);
  const email = `ben.${Date.now()}@example.com`;
  await ben.route('**/api/invitations/*', (route) => route.abort());
  await ben.goto(link);
  await expect(ben.getByText('We can’t connect.')).toBeVisible();
  await ben.unrouteAll();
  await press(ben, 'Tap to retry');
  await expect(ben.getByText('Noor and Mila are already on this list.')).toBeVisible();
  await registerBen(ben, email);
  await expect(ben.getByText(`We've sent a mail to:`)).toBeVisible();
  await readMail(ben, email);
  await press(ben, 'Continue');
  await field(ben, 'Password').fill(PASSWORD);
  await field(ben, 'Password').press('Enter');

  await expect(ben.getByRole('button', { name: 'Join list' })).toBeDisabled();
  await ben.reload();
  await ben.getByRole('radio', { name: 'Ben' }).click();
  await press(ben, 'Join list');
  await expect(ben.getByText('Welcome to the list: Trip!')).toBeVisible();

  const balances = { Noor: '€20.00', Mila: '-€10.00', Ben: '-€10.00' };
  await expectBalances(ben, balances);
  await expectBalances(page, balances);
  await ben.close();
});

test('a person invited by email is on the list as soon as they have registered', async ({
  page,
  request,
  browser,
}) => {
  test.slow();
  await openTripWithFriend(page, request);
  const email = `ben.${Date.now()}@example.com`;
  await press(page, 'Add members');
  await press(page, 'Add via email');
  await field(page, 'Name').fill('Ben');
  await field(page, 'Email (optional)').fill(email);
  await press(page, 'Done');
  await expect(page.getByText(`An invitation was sent to: ${email}`)).toBeVisible();
  // The picker stays open, for others who are already picked.
  await page.goBack();
  await expect(page.getByText('2 members')).toBeVisible();

  await page.goBack();
  await startTransaction(page, 'Ferry', '30');
  await press(page, 'Split equally');
  await saveTransaction(page, 'Ferry');

  const ben = await secondPhone(browser);
  await readMail(ben, email);
  await expect(ben.getByText('You’re invited to join the list:')).toBeVisible();
  await registerBen(ben, email);
  await expect(ben.getByText('Welcome to the list: Trip!')).toBeVisible();
  const balances = { Noor: '€15.00', Ben: '-€15.00' };
  await expectBalances(ben, balances);
  await expectBalances(page, balances);
  await ben.close();
});

test('a small phone’s keyboard leaves a row of the contacts in view', async ({ page, request }) => {
  const height = 640;
  await page.setViewportSize({ width: 360, height });
  await addSoftKeyboard(page);
  await openTripWithFriend(page, request);
  await press(page, 'Add members');
  await page.getByRole('checkbox', { name: 'Mila Novak' }).click();
  await page.getByRole('searchbox', { name: 'Member name' }).fill('Ben');
  await expect(page.locator('#root')).toHaveCSS('height', `${height - KEYBOARD_HEIGHT}px`);
  await expect(page.getByRole('button', { name: 'Add `Ben`' })).toBeInViewport({ ratio: 0.9 });
});

test('a friend is deleted by a swipe, which does not pick them', async ({ page, request }) => {
  await openTripWithFriend(page, request);
  await press(page, 'Add members');
  const mila = page.getByRole('checkbox', { name: 'Mila Novak' });
  await swipeLeft(mila);
  await expect(page.getByRole('button', { name: 'Delete' })).toBeVisible();
  await expect(mila).not.toBeChecked();
  await press(page, 'Delete');
  await press(page, 'OK, delete!');
  await expect(mila).toBeHidden();
});

/** Noor paid 20 euros for herself and Ben; Cleo has no balance. */
async function makeTrip(request: APIRequestContext) {
  const noor = await makePerson(request);
  const cleo = await makePerson(request, { first_name: 'Cleo' });
  const list = makeList({ name: 'Trip' });
  const payer = makeMemberOf(list, noor, { nickname: 'Noor' });
  const ben = makeMember({ list_id: list.id, nickname: 'Ben' });
  const others = [makeMemberOf(list, cleo, { nickname: 'Cleo' }), makeMember({ list_id: list.id })];
  const amount = euros(2000);
  const shares = splitEqually(amount, [payer.id, ben.id]);
  await addRecords(request, {
    lists: [list],
    members: [payer, ben, ...others],
    expenses: [makeExpense({ list_id: list.id, payed_by_id: payer.id, amount, shares })],
  });
  return { noor, cleo };
}

async function openSettings(page: Page, person: Parameters<typeof signIn>[1]) {
  await signIn(page, person);
  await openList(page, 'Trip');
  await press(page, 'List info');
}

test('a member is renamed, and removed only without a balance', async ({ page, request }) => {
  await openSettings(page, (await makeTrip(request)).noor);
  await memberRow(page, 'Ben').click();
  await expect(page.getByRole('button', { name: 'Save' })).toBeDisabled();
  await press(page, 'Remove from list');
  await expect(page.getByText('the balance of this member should be zero')).toBeVisible();
  await press(page, 'Cancel');
  await field(page, 'Name').fill('Benji');
  await press(page, 'Save');
  await expect(memberRow(page, 'Benji')).toBeVisible();

  await memberRow(page, 'Guest').click();
  await press(page, 'Remove from list');
  await press(page, 'OK, remove!');
  await expect(page.getByText('Member deleted')).toBeVisible();
  await expect(page.getByText('3 members')).toBeVisible();
  await expect(memberRow(page, 'Guest')).toBeHidden();
});

test('who leaves with a balance stays as a name, who leaves without one is gone', async ({
  page,
  request,
  browser,
}) => {
  const { noor, cleo } = await makeTrip(request);
  await openSettings(page, noor);
  await memberRow(page, 'Noor').click();
  await press(page, 'Leave list');
  await expect(page.getByText('You still have outstanding balance')).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'Leave list' }).last().click();
  await press(page, 'Leave');
  await expect(page.getByText("You've left Trip")).toBeVisible();
  await expect(page.getByText('You are all set to go')).toBeVisible();

  const other = await secondPhone(browser);
  await signIn(other, cleo);
  await openList(other, 'Trip');
  await expectBalances(other, { Noor: '€10.00', Ben: '-€10.00' });
  await press(other, 'List info');
  await press(other, 'Leave list');
  await press(other, 'Leave');
  await expect(other.getByText('You are all set to go')).toBeVisible();
  await other.close();
});
