import { expect, type Page, test } from '@playwright/test';
import { makeList } from '../server/store/records';
import { makeDebts } from '../server/testing/debts';
import {
  addRecords,
  closeOnboarding,
  field,
  fillInLogin,
  makePerson,
  press,
  readMail,
  register,
  row,
  signIn,
  tab,
} from './people';

test('a new user registers, confirms their email address and signs in', async ({ page }) => {
  const email = `ada.${Date.now()}@example.com`;
  await page.goto('/');
  await press(page, 'Create account');
  await press(page, 'Sign up with email');
  await field(page, 'First name').fill('Ada');
  await field(page, 'Last name').fill('Vos');
  await field(page, 'Last name').press('Enter');
  await expect(page.getByText('Please fill in your email address.')).toBeVisible();
  await expect(field(page, 'Email address')).toBeFocused();

  await field(page, 'Email address').fill(email);
  await field(page, 'Password').fill('sharing-is-caring');
  await press(page, 'Create account');
  await expect(page.getByText(`We've sent a mail to:`)).toBeVisible();
  await expect(page.getByText(email)).toBeVisible();

  await readMail(page, email);
  await expect(page.getByText('Email verified')).toBeVisible();
  await press(page, 'Continue');
  await expect(field(page, 'Email address')).toHaveValue(email);
  await field(page, 'Password').fill('sharing-is-caring');
  await field(page, 'Password').press('Enter');
  await closeOnboarding(page);
  await expect(page.getByText('You are all set to go')).toBeVisible();
});

test('the message under a wrong email address does not move the link that is being pressed', async ({
  page,
}) => {
  await page.goto('/');
  await press(page, 'Log in');
  await field(page, 'Email address').fill('robin@mail,com');
  const link = page.getByRole('link', { name: 'Forgot password?' });
  await link.click({ position: { x: 20, y: 2 }, delay: 100 });
  await expect(page).toHaveTitle(/Forgot password/);
  await page.goBack();
  await expect(page.getByText('Email address is not valid.')).toBeVisible();
});

test('the error of a refused registration is gone when the next try succeeds', async ({
  page,
  request,
}) => {
  const other = await makePerson(request);
  await page.goto('/');
  await press(page, 'Create account');
  await press(page, 'Sign up with email');
  await field(page, 'First name').fill('Ada');
  await field(page, 'Last name').fill('Vos');
  await field(page, 'Email address').fill(other.email);
  await field(page, 'Password').fill('sharing-is-caring');
  // Stops the toast's own timer.
  await page.clock.install();
  await press(page, 'Create account');
  const toast = page.getByRole('alert').getByRole('button');
  await expect(toast).toBeVisible();
  await page.clock.pauseAt(Date.now() + 1000);

  const email = `${'long'.repeat(14)}.${other.email}`;
  await field(page, 'Email address').fill(email);
  await field(page, 'Password').press('Enter');
  await expect(page.getByText(email)).toBeInViewport({ ratio: 1 });
  await expect(toast).toBeHidden();
});

test('a failed sign-in shows the error and keeps the typed email address', async ({
  page,
  request,
}) => {
  const person = await makePerson(request);
  const blocked = await makePerson(request, { blocked: true });
  await page.goto('/');
  await press(page, 'Log in');

  await fillInLogin(page, { email: 'nobody@example.com', password: 'anything' });
  await expect(page.getByText('find an account with that email address')).toBeVisible();
  await expect(field(page, 'Email address')).toBeFocused();

  await fillInLogin(page, blocked);
  await expect(page.getByText('This account is blocked.')).toBeVisible();

  await fillInLogin(page, { ...person, password: 'not-this-one' });
  await expect(page.getByText('This password is not correct.')).toBeVisible();
  await expect(field(page, 'Password')).toBeFocused();
  await expect(field(page, 'Email address')).toHaveValue(person.email);
});

test('an unconfirmed user who signs in can resend the confirmation mail', async ({
  page,
  request,
}) => {
  const person = await makePerson(request, { state: 'unconfirmed' });
  await page.goto('/');
  await press(page, 'Log in');
  await fillInLogin(page, person);
  await expect(page.getByRole('heading', { name: 'Confirm your account' })).toBeVisible();

  await resendMail(page);
  await page.getByText(`Didn't receive an email?`).click();
  await expect(page.getByText('The mail has already been send')).toBeVisible();

  await readMail(page, person.email);
  await expect(page.getByText('Email verified')).toBeVisible();
});

test('a link opens its screen only after the terms are accepted', async ({ page, request }) => {
  const person = await makePerson(request, { first_name: 'Ada', terms_accepted: false });
  await page.goto('/');
  await press(page, 'Log in');
  await fillInLogin(page, person);
  await expect(page.getByRole('heading', { name: 'Dear Ada' })).toBeVisible();

  await page.goto('/password/abc');
  await press(page, 'OK, got it');
  await expect(page).toHaveURL('/password/abc');
  await expect(page.getByRole('heading', { name: 'Dear Ada' })).toBeHidden();
});

test('a user must accept the terms once before seeing their lists', async ({ page, request }) => {
  const person = await makePerson(request, { first_name: 'Ada', terms_accepted: false });
  await page.goto('/');
  await press(page, 'Log in');
  await fillInLogin(page, person);
  await expect(page.getByRole('heading', { name: 'Dear Ada' })).toBeVisible();
  await page.reload();
  await press(page, 'OK, got it');
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();

  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, 'Log out');
  await expect(field(page, 'Email address')).toHaveValue(person.email);
  await page.reload();
  await fillInLogin(page, person);
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
});

// Also to a page that the back button brings back, which gets the same event as soon as it is shown.
test('signing out hides the lists in all browser tabs at once', async ({
  page,
  context,
  request,
}) => {
  const person = await makePerson(request);
  await signIn(page, person);
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByRole('heading', { name: 'Lists' })).toBeVisible();
  const visibility = other.evaluate(
    () =>
      new Promise((resolve) => {
        addEventListener('storage', ({ key, newValue }) => {
          const isSignOut = key === 'oauth/token' && !newValue;
          if (isSignOut) setTimeout(() => resolve(getComputedStyle(document.body).visibility));
        });
      }),
  );

  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, 'Log out');
  expect(await visibility).toBe('hidden');
  await expect(field(other, 'Email address')).toHaveValue(person.email);
});

test('a user who registered through a mailed invitation signs out in all browser tabs', async ({
  page,
  context,
  request,
}) => {
  const lucas = await makePerson(request);
  const emma = { first_name: 'Emma', last_name: 'Vos', email: `emma.${lucas.email}` };
  const list = makeList({ name: 'Trip' });
  const link = { id: `for-${lucas.id}`, list_id: list.id, member_id: null, expires_at: null };
  await addRecords(request, { lists: [list], invitations: [{ ...link, email: emma.email }] });
  await page.goto(`/invitations/${link.id}/accept`);
  await page.getByRole('link', { name: 'Create your account now.' }).click();
  await register(page, { ...emma, password: lucas.password });
  await expect(page.getByText('Welcome to the list: Trip!')).toBeVisible();
  // Of a session in cookies the other tabs would not notice the end.
  expect(await context.cookies()).toEqual([]);
  await press(page, 'Back');
  await press(page, 'Skip');

  const other = await context.newPage();
  await other.goto('/');
  await expect(row(other, 'Trip')).toBeVisible();
  await tab(page, 'Account').click();
  await press(page, 'Log out');
  await expect(field(other, 'Email address')).toHaveValue(emma.email);
});

test("the previous person's screens do not open for the next one, in any browser tab", async ({
  page,
  context,
  request,
}) => {
  const [robin, emma] = [await makePerson(request), await makePerson(request)];
  const address = `private.${robin.email}`;
  const account = { id: robin.id, user_id: robin.id, provider: 'google', email: address } as const;
  await addRecords(request, { connectedAccounts: [account] });
  await signIn(page, robin);
  const other = await context.newPage();
  await other.goto('/');
  for (const tab of [other, page]) {
    await tab.getByRole('tab', { name: 'Account' }).click();
    await tab.getByRole('button', { name: 'Login details' }).click();
    await tab.getByRole('button', { name: address }).click();
    await expect(tab).toHaveTitle(/Disconnect account/);
  }
  const { records, paymentRequestId } = makeDebts(robin, await makePerson(request));
  await addRecords(request, records);
  const linked = await context.newPage();
  await linked.goto(`/payment_requests/${paymentRequestId}`);
  await expect(linked.getByText('requests from you')).toBeVisible();

  await page.goBack();
  await page.goBack();
  await press(page, 'Log out');
  await fillInLogin(page, emma);
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
  for (const tab of [other, linked]) {
    await expect(tab.getByRole('heading', { name: 'Lists' })).toBeVisible();
  }

  for (const _ of ['Login details', 'Disconnect account']) await page.goForward();
  await page.getByRole('tab', { name: 'Account' }).click();
  await expect(page).toHaveTitle(/Account/);
});

test('a forgotten password can be reset by mail', async ({ page, request }) => {
  const person = await makePerson(request);
  await page.goto('/');
  await press(page, 'Log in');
  await page.getByText('Forgot password?').click();
  await field(page, 'Email address').fill('nobody@example.com');
  await press(page, 'Send');
  await expect(page.getByText('find an account with that email address')).toBeVisible();

  await field(page, 'Email address').fill(person.email);
  await press(page, 'Send');
  await expect(page.getByText('click the link to restore your password')).toBeVisible();
  await resendMail(page);
  await expect(page.getByText('A mail to reset your password has been sent to')).toBeVisible();

  await readMail(page, person.email);
  await field(page, 'Password').fill('a-better-one');
  await press(page, 'Save');
  await expect(page.getByText('Password was changed successfully')).toBeVisible();
  await expect(field(page, 'Email address')).toHaveValue(person.email);
  await fillInLogin(page, { ...person, password: 'a-better-one' });
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
});

test('resetting the password by mail keeps the user signed in', async ({ page, request }) => {
  const person = await makePerson(request);
  await signIn(page, person);
  await request.post('/api/passwords', { data: { user: { email: person.email } } });
  await readMail(page, person.email);
  await field(page, 'New password').fill('a-better-one');
  await press(page, 'Save');
  await expect(page.getByText('Password was changed successfully')).toBeVisible();

  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
});

test('a mailed link of another account names no account beside its success', async ({
  page,
  request,
}) => {
  const [emma, mila] = [await makePerson(request), await makePerson(request)];
  const link = { user_id: mila.id, email: `new.${mila.email}`, expires_at: Date.now() };
  await addRecords(request, {
    mailedLinks: [
      { ...link, id: `address-${mila.id}`, purpose: 'confirmation' },
      { ...link, id: `password-${mila.id}`, purpose: 'password' },
    ],
  });
  await signIn(page, emma);
  await page.goto(`/confirm/email/address-${mila.id}`);
  await expect(page.getByText('Email verified')).toBeVisible();
  await expect(page).toHaveTitle(/Lists/);

  await page.goto(`/password/password-${mila.id}`);
  await field(page, 'New password').fill('a-better-one');
  await press(page, 'Save');
  await expect(page.getByText('Password was changed successfully')).toBeVisible();
  await expect(page).toHaveTitle(/Lists/);
});

for (const provider of ['Google', 'Apple']) {
  test(`sign-in with ${provider} works only after registering with it`, async ({ page }) => {
    const email = `${provider}.${Date.now()}@example.com`;
    const answerProvider = async (button: string, answer: string) => {
      const opening = page.waitForEvent('popup');
      await press(page, `${button} with ${provider}`);
      const popup = await opening;
      await popup.getByLabel('Email').fill(email);
      await Promise.all([popup.waitForEvent('close'), press(popup, answer)]);
    };

    await page.goto('/');
    await press(page, 'Log in');
    await answerProvider('Sign in', 'Cancel');
    await answerProvider('Sign in', 'Continue');
    await expect(page.getByText('There was no Zelvanto account found.')).toBeVisible();
    await press(page, 'OK');

    await page.getByText('Create your account now.').click();
    await answerProvider('Sign up', 'Continue');
    await closeOnboarding(page);
    await expect(page.getByText('You are all set to go')).toBeVisible();
    await page.getByRole('tab', { name: 'Account' }).click();
    await press(page, 'Log out');
    await answerProvider('Sign in', 'Continue');
    await expect(page.getByText('You are all set to go')).toBeVisible();
  });
}

test('signing in offline shows an error, and works once back online', async ({
  context,
  page,
  request,
}) => {
  const person = await makePerson(request);
  await page.goto('/');
  await press(page, 'Log in');
  await context.setOffline(true);
  await fillInLogin(page, person);
  await expect(page.getByText(`Can't establish connection.`)).toBeVisible();
  await press(page, 'OK');

  await context.setOffline(false);
  await press(page, 'Log in');
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
});

async function resendMail(page: Page) {
  await page.getByText(`Didn't receive an email?`).click();
  await press(page, 'OK, send');
}
