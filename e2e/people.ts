import {
  type APIRequestContext,
  type Browser,
  expect,
  type Locator,
  type Page,
} from '@playwright/test';
import type { User } from '@/api/records/users';
import type { Records } from '../server/store/database';

export type Person = User & { password: string };

/** Creates a new account, so that parallel tests don't share data. */
export async function makePerson(
  request: APIRequestContext,
  fields: Partial<User> & { blocked?: boolean } = {},
): Promise<Person> {
  const password = 'sharing-is-caring';
  const answer = await request.post('/test/people', { data: { ...fields, password } });
  return { ...(await answer.json()), password };
}

/** Inserts records directly into the server's database, without access checks. */
export const addRecords = (request: APIRequestContext, records: Records) =>
  request.post('/test/records', { data: records });

/** All rows of one of the server's tables, those of other tests too. */
export const readRecords = async <Name extends keyof Records>(
  request: APIRequestContext,
  name: Name,
): Promise<NonNullable<Records[Name]>> => (await request.get(`/test/records/${name}`)).json();

export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** A button by a part of its name, since a row's name is all of its text. */
export const row = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

export const tab = (page: Page, name: string) => page.getByRole('tab', { name });

/** A text on the screen in front. Covered screens keep theirs. */
export const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true });

export const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).click();

/** A page that shares no storage with the test's own. */
export const secondPhone = async (browser: Browser) => (await browser.newContext()).newPage();

/** Drags a row to the left with the mouse. */
export async function swipeLeft(target: Locator) {
  const { mouse } = target.page();
  await target.hover();
  const { x = 0, y = 0 } = (await target.boundingBox()) ?? {};
  await mouse.down();
  await mouse.move(x + 50, y + 40, { steps: 5 });
  await mouse.up();
}

/** Pulls a list down with a finger, far enough to refresh it. */
export async function pullDown(target: Locator) {
  for (const [type, y] of [
    ['touchstart', 200],
    ['touchmove', 400],
    ['touchend', 400],
  ] as const) {
    const finger = { identifier: 0, clientX: 200, pageX: 200, clientY: y, pageY: y };
    await target.dispatchEvent(type, { touches: type === 'touchend' ? [] : [finger] });
  }
}

export async function fillInLogin(
  page: Page,
  { email, password }: Pick<Person, 'email' | 'password'>,
) {
  await field(page, 'Email address').fill(email);
  await field(page, 'Password').fill(password);
  await press(page, 'Log in');
}

/** From the choice of ways to sign up, to the submitted form. */
export async function register(
  page: Page,
  person: Pick<Person, 'first_name' | 'last_name' | 'email' | 'password'>,
) {
  await press(page, 'Sign up with email');
  await field(page, 'First name').fill(person.first_name);
  await field(page, 'Last name').fill(person.last_name);
  await field(page, 'Email address').fill(person.email);
  await field(page, 'Password').fill(person.password);
  await press(page, 'Create account');
}

/** Opens the app in a signed-out browser and signs in. */
export async function signIn(page: Page, person: Pick<Person, 'email' | 'password'>) {
  await page.goto('/');
  await press(page, 'Log in');
  await fillInLogin(page, person);
  await expect(page.getByRole('heading', { name: 'Lists' })).toBeVisible();
}

/**
 * Presses the browser's back button at the given path. Chromium ignores the button while the app itself
 * is still going back, as it does when a form has been saved.
 */
export async function goBackFrom(page: Page, path: string) {
  await expect(page).toHaveURL(path);
  await page.goBack();
}

/** Collects what the page logs from now on. */
export function listenToConsole(page: Page) {
  const messages: string[] = [];
  page.on('console', (message) => {
    const text = message.text();
    if (text !== 'Service Worker registration blocked by Playwright') messages.push(text);
  });
  return messages;
}

/** Closes the payment onboarding, which opens over the lists of a newly registered user. */
export const closeOnboarding = (page: Page) => goBackFrom(page, '/payment-onboarding');

/** Follows the link in the latest mail to this address. */
export async function readMail(page: Page, address: string) {
  await page.goto('/inbox');
  await page.getByRole('article').filter({ hasText: address }).first().getByRole('link').click();
}
