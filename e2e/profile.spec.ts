import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import { makeList, makeMemberOf } from '../server/store/records';
import {
  addRecords,
  field,
  fillInLogin,
  goBackFrom,
  makePerson,
  press,
  readMail,
  readRecords,
  signIn,
  tab,
} from './people';
import { addPicture, choosePicture } from './pictures';

/** Presses a row by the start of its name, which goes on with its value or description. */
const pressRow = (page: Page, label: string) =>
  page.getByRole('button', { name: new RegExp(`^${label}`) }).click();

async function openAccount(page: Page, request: APIRequestContext, ...rows: string[]) {
  const person = await makePerson(request, { first_name: 'Ada', last_name: 'Vos' });
  const list = makeList({ name: 'Trip' });
  await addRecords(request, { lists: [list], members: [makeMemberOf(list, person)] });
  await signIn(page, person);
  await page.getByRole('tab', { name: 'Account' }).click();
  for (const row of rows) await pressRow(page, row);
  return person;
}

const answerTo = (page: Page, method: string, path: string) =>
  page.waitForResponse(
    (answer) => answer.request().method() === method && answer.url().includes(path),
  );

test('a user sets and deletes their picture', async ({ page, request }) => {
  await openAccount(page, request);
  const avatar = page.getByRole('button', { name: 'Edit Picture' });
  await choosePicture(page, 'README.md');
  await expect(page.getByText('Something went wrong while uploading the image')).toBeVisible();
  await press(page, 'OK');
  await addPicture(page);
  await expect(avatar.locator('img[src^="http"]')).toBeVisible();

  await avatar.click();
  await press(page, 'Delete photo');
  await expect(avatar).toHaveText('AV');
});

test('a user changes their name, which must not be empty', async ({ page, request }) => {
  await openAccount(page, request, 'My profile');
  const closing = page.getByRole('link', { name: 'close your account here.' });
  const address = (await closing.getAttribute('href')) ?? '';
  expect(new URL(address).pathname).toBe('/account/delete');
  expect(await (await request.get(address)).text()).toContain('stands in for the real one');
  await field(page, 'First name').fill(' ');
  await press(page, 'Save');
  await expect(field(page, 'First name')).toHaveAttribute('aria-invalid', 'true');

  await field(page, 'First name').fill('Eva');
  await field(page, 'City of residence').press('Enter');
  await expect(page.getByText('Eva Vos')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Edit Picture' })).toHaveText('EV');
});

test('a new email address takes effect through its mail', async ({ page, request }) => {
  const person = await openAccount(page, request, 'Login details', 'Email address');
  const email = `new.${person.email}`;
  await field(page, 'New email address').fill(email.toUpperCase());
  await field(page, 'Current password').fill('1234567');
  await expect(page.getByRole('button', { name: 'Save' })).toBeDisabled();
  await field(page, 'Current password').fill('not-this-one');
  await press(page, 'Save');
  await expect(field(page, 'Current password')).toHaveAttribute('aria-invalid', 'true');

  await field(page, 'Current password').fill(person.password);
  await press(page, 'Save');
  await expect(page.getByText(`sent an email to ${email.toUpperCase()}`)).toBeVisible();
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: `Email address ${person.email}` })).toBeVisible();

  // The app fetches the user as it starts. Here that answer still has the old address.
  const fault = { user_id: person.id, path: '/api/confirmations', delayMs: 500 };
  await request.post('/test/faults', { data: fault });
  await readMail(page, email);
  await expect(page.getByText('Email address changed')).toBeVisible();
  await expect(page.getByText(email)).toBeVisible();
});

test('a user changes their password and signs in with it', async ({ page, request }) => {
  const person = await openAccount(page, request, 'Login details', 'Password');
  await field(page, 'Current password').fill(person.password);
  await field(page, 'New password').fill('a-better-one');
  await press(page, 'Save');

  await goBackFrom(page, '/login-methods');
  await press(page, 'Log out');
  await fillInLogin(page, { ...person, password: 'a-better-one' });
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
});

test('a user connects Google and Apple, and disconnects one', async ({ page, request }) => {
  const person = await openAccount(page, request, 'Login details');
  // Its window is left open, which must not keep the others from opening.
  await Promise.all([page.waitForEvent('popup'), press(page, 'Connect with Apple')]);
  for (const provider of ['Google', 'Apple']) {
    const opening = page.waitForEvent('popup');
    await press(page, `Connect with ${provider}`);
    const popup = await opening;
    await popup.getByLabel('Email').fill(`other.${person.email}`);
    await Promise.all([popup.waitForEvent('close'), press(popup, 'Continue')]);
    await expect(page.getByRole('button', { name: `${provider}, other.` })).toBeVisible();
  }
  await expect(page.getByText('Connect extra accounts')).toBeHidden();

  await pressRow(page, 'Google');
  await expect(page.getByText('no longer be able to login with this Google')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Disconnect account' })).toBeDisabled();
  await field(page, 'Password').fill('wrong');
  await press(page, 'Disconnect account');
  await expect(page.getByRole('form').getByText('This password is not correct.')).toBeVisible();

  await field(page, 'Password').fill(person.password);
  await press(page, 'Disconnect account');
  await expect(page.getByRole('button', { name: /^Connect with/ })).toHaveText([/Google/]);
});

test("a provider's window left open connects nothing to the next person's account", async ({
  page,
  request,
}) => {
  const next = await makePerson(request);
  const first = await openAccount(page, request, 'Login details');
  const opening = page.waitForEvent('popup');
  await press(page, 'Connect with Apple');
  const popup = await opening;
  await popup.getByLabel('Email').fill(first.email);
  await page.goBack();
  await press(page, 'Log out');
  await fillInLogin(page, next);
  await tab(page, 'Account').click();
  await pressRow(page, 'Login details');
  await expect(page.getByRole('button', { name: 'Connect with Apple' })).toBeVisible();

  await Promise.all([popup.waitForEvent('close'), press(popup, 'Continue')]);
  // Sent after the late answer would have been.
  await page.goBack();
  await pressRow(page, 'Login details');
  await expect(page.getByRole('button', { name: 'Connect with Apple' })).toBeVisible();
  const connected = await readRecords(request, 'connectedAccounts');
  expect(connected.filter(({ email }) => email === first.email)).toEqual([]);
});

test('no account can be connected while the accounts are unknown', async ({
  page,
  request,
  context,
}) => {
  await openAccount(page, request);
  await expect(page.getByText('Ada Vos')).toBeVisible();
  await context.setOffline(true);
  await pressRow(page, 'Login details');
  await expect(page.getByText('Unable to fetch accounts')).toBeVisible();
  await expect(page.getByText('Connect extra accounts')).toBeHidden();
});

test('a chosen language is marked, and saved for the mails', async ({ page, request }) => {
  await openAccount(page, request, 'Preferences', 'Preferred language');
  await expect(page.getByRole('radio')).toHaveCount(30);
  await expect(page.getByRole('radio', { name: 'English' })).toBeChecked();

  const saving = answerTo(page, 'PATCH', '/api/users/');
  await page.getByRole('radio', { name: 'Nederlands' }).click();
  expect((await (await saving).json()).current_user.locale).toBe('nl');
  await expect(page.getByRole('radio')).toHaveCount(0);

  // The browser's button, because the row's name depends on the language.
  await page.goForward();
  await expect(page.getByRole('radio', { name: 'Nederlands' })).toBeChecked();
});

test('a chosen theme shows at once', async ({ page, request }) => {
  await openAccount(page, request, 'Preferences', 'App theme');
  await expect(page.getByRole('radio', { name: 'Use device setting' })).toBeChecked();
  const dark = page.getByRole('radio', { name: 'Dark' });
  const lightColor = await dark.evaluate((row) => getComputedStyle(row).backgroundColor);
  await dark.press('Space');
  await expect(dark).toBeChecked();
  await expect(dark).not.toHaveCSS('background-color', lightColor);
});

test('notification settings are kept on the server', async ({ page, request }) => {
  const person = await openAccount(page, request, 'Preferences', 'Push notifications');
  const trip = page.getByRole('radiogroup', { name: 'Trip' });
  await expect(trip.getByRole('radio', { name: 'All' })).toBeChecked();
  await Promise.all([
    answerTo(page, 'PATCH', '/configuration'),
    trip.getByRole('radio', { name: 'Relevant' }).click(),
  ]);
  await press(page, 'Back');
  await pressRow(page, 'Push notifications');
  await expect(trip.getByRole('radio', { name: 'Relevant' })).toBeChecked();

  await press(page, 'Back');
  await pressRow(page, 'Email notifications');
  const saving = answerTo(page, 'PATCH', '/api/users/');
  await page.getByRole('switch', { name: 'Receive product updates' }).click();
  const { current_user } = await (await saving).json();
  expect(current_user.subscribed_for_updates).toBe(!person.subscribed_for_updates);
});

test('a page that cannot be reached can be tried again', async ({ page, context, request }) => {
  await openAccount(page, request, 'Info');
  await context.setOffline(true);
  await press(page, 'About us');
  await expect(page.getByText('We can’t connect.')).toBeVisible();

  await context.setOffline(false);
  await press(page, 'Tap to retry');
  await expect(page.getByTitle('About us').contentFrame().getByRole('heading')).toBeVisible();
});

test('every information page opens', async ({ page, request }) => {
  await openAccount(page, request, 'Info');
  for (const title of ['About us', 'Help us translate']) {
    await press(page, title);
    const frame = page.getByTitle(title);
    await expect(frame).toHaveAttribute('src', /\/\?app=true$/);
    await expect(frame.contentFrame().getByRole('heading', { name: title })).toBeVisible();
    await press(page, 'Back');
  }

  const headings = {
    Support: 'Support',
    'Terms of use': 'Terms of service',
    'Privacy policy': 'Privacy policy',
  };
  for (const [row, name] of Object.entries(headings)) {
    const [tab] = await Promise.all([page.context().waitForEvent('page'), press(page, row)]);
    await expect(tab.getByRole('heading', { name })).toBeVisible();
    await tab.close();
  }
});

test('a browser without a share sheet copies the message for a friend', async ({
  page,
  request,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await openAccount(page, request, 'Tell a friend');
  await expect(page.getByText('Copied to clipboard')).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^Join me.* http\S+$/);
});
