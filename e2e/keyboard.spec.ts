import { expect, type Locator, type Page, type Route, test } from '@playwright/test';
import { openNewTrip, saveTransaction, shareOf, startTransaction } from './editor';
import { field, makePerson, press, signIn } from './people';
import { addSoftKeyboard, KEYBOARD_HEIGHT } from './softKeyboard';

async function openLogin(page: Page) {
  await page.goto('/');
  await press(page, 'Log in');
  return page.getByRole('link', { name: 'Forgot password?' });
}

async function tabTo(page: Page, target: Locator) {
  for (let presses = 0; presses < 12; presses++) {
    if (await target.evaluate((element) => element.matches(':focus'))) break;
    await page.keyboard.press('Tab');
  }
  await expect(target).toBeFocused();
}

test('Enter follows a text link', async ({ page }) => {
  const link = await openLogin(page);
  await link.press('Enter');
  await expect(page).toHaveTitle(/Forgot password/);
});

test('a click just beside a text link follows it', async ({ page }) => {
  const link = await openLogin(page);
  const { height = 0 } = (await link.boundingBox()) ?? {};
  await link.click({ position: { x: 20, y: height + 8 } });
  await expect(page).toHaveTitle(/Forgot password/);
});

test('a space typed inside an email address leaves the caret where it is', async ({ page }) => {
  await openLogin(page);
  await field(page, 'Email address').pressSequentially('ada@');
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.type(' vos');
  await expect(field(page, 'Email address')).toHaveValue('adavos@');
});

test('a button keeps the focus while it sends, and ignores presses', async ({ page, request }) => {
  const sent: Route[] = [];
  async function failAfterPress(button: Locator) {
    await button.press('Enter');
    await expect(button).toBeDisabled();
    await page.keyboard.press('Enter');
    await page.keyboard.press('Space');
    await button.click({ force: true });
    await expect(button).toBeFocused();
    await expect.poll(() => sent.length).toBe(1);
    await sent.pop()?.abort();
    await expect(button).toBeEnabled();
    expect(sent).toEqual([]);
  }

  const person = await makePerson(request);
  await openLogin(page);
  await page.route('**/oauth/token', (route) => sent.push(route));
  await field(page, 'Email address').fill(person.email);
  await field(page, 'Password').fill(person.password);
  await failAfterPress(page.getByRole('button', { name: 'Log in' }));
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: 'Log in' })).toBeFocused();
  await page.unrouteAll();
  await page.keyboard.press('Enter');

  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'My profile' }).click();
  await page.route(`**/users/${person.id}`, (route) => sent.push(route));
  await field(page, 'First name').fill('Eva');
  await failAfterPress(page.getByRole('button', { name: 'Save' }));
  await expect(page.getByRole('button', { name: 'Save' })).toBeFocused();
});

test('at a computer, Enter sends a form again after a failure', async ({ browser, request }) => {
  const page = await browser.newPage({ hasTouch: false });
  const person = await makePerson(request);
  await openLogin(page);
  await page.route('**/oauth/token', (route) => route.abort(), { times: 1 });
  await field(page, 'Email address').fill(person.email);
  await field(page, 'Password').fill(person.password);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'OK' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(field(page, 'Password')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page).toHaveTitle(/Lists/);
});

test('an amount can be typed with a Japanese input method', async ({ page, request }) => {
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  await field(page, 'Amount').click();
  const browser = await page.context().newCDPSession(page);
  for (const text of ['１', '１２', '１２。', '１２。５']) {
    const caret = { selectionStart: text.length, selectionEnd: text.length };
    await browser.send('Input.imeSetComposition', { text, ...caret });
  }
  await page.keyboard.insertText('１２。５');
  await expect(field(page, 'Amount')).toHaveValue('12.5');
});

test('the Tab key skips the tab that is not in front', async ({ page, request }) => {
  await signIn(page, await makePerson(request));
  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Preferences' }).focus();
  for (let presses = 0; presses < 25; presses++) {
    await page.keyboard.press('Shift+Tab');
    expect(await page.locator('[aria-hidden=true] :focus').count()).toBe(0);
  }
});

test('the Tab key goes from the last share through the bar of that field', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  const share = page.getByRole('textbox', { name: /, Amount$/ }).last();
  const bar = page.getByRole('toolbar').getByRole('button');
  await share.fill('20');
  await tabTo(page, bar.filter({ hasText: 'remaining' }));
  await page.keyboard.press('Enter');
  await expect(share).toHaveValue(/^90/);

  await share.fill('20');
  await tabTo(page, bar.filter({ hasText: '+' }));
  await page.keyboard.press('Space');
  await page.keyboard.type('5');
  // The amount is formatted if its debounce ends while the focus is in the bar.
  await expect(share).toHaveValue(/^20(\.00)?\+5$/);

  await tabTo(page, bar.last());
  await page.keyboard.press('Tab');
  await expect(bar).toHaveCount(0);
  await expect(share).toHaveValue('25.00');
});

test('arrow keys choose in a segmented control, and only move the focus in a list', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  const choice = (name: string) => page.getByRole('radio', { name });
  await choice('Expense').focus();
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('ArrowRight');
  await expect(choice('Transfer')).toBeFocused();
  await expect(choice('Transfer')).toBeChecked();
  await page.keyboard.press('ArrowLeft');
  await expect(choice('Income')).toBeChecked();
  await page.keyboard.press('Shift+Tab');
  await expect(choice('Expense')).not.toBeFocused();

  await press(page, 'Currency: EUR');
  await choice('EUR').focus();
  await page.keyboard.press('ArrowDown');
  await expect(choice('GBP')).toBeFocused();
  await expect(choice('EUR')).toBeChecked();
  await page.keyboard.press('Space');
  await expect(page.getByRole('button', { name: 'Currency: GBP' })).toBeVisible();
});

test('Enter in the amount field keeps the place of the focus, and Escape keeps the text', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  await field(page, 'Description').pressSequentially('Fuel\n');
  await expect(field(page, 'Amount')).toBeFocused();
  await page.keyboard.type('90\n');
  await expect(page.getByRole('toolbar').getByRole('button')).toHaveCount(0);
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Currency:' })).toBeFocused();

  await page.keyboard.press('Escape');
  await expect(field(page, 'Description')).toHaveValue('Fuel');
  await field(page, 'Description').fill('');
  await field(page, 'Amount').fill('');
  await page.getByRole('button', { name: 'Currency:' }).press('Escape');
  await expect(field(page, 'Description')).toBeHidden();
});

test('Enter goes from field to field, and presses the button after the last one', async ({
  page,
  request,
}) => {
  await openNewTrip(page, request);
  await press(page, 'List info');
  await press(page, 'Add members');
  await press(page, 'Add via email');
  await field(page, 'Name').pressSequentially('Dora');
  await page.keyboard.down('Enter');
  await expect(field(page, 'Email (optional)')).toBeFocused();
  // A key that is held down repeats itself.
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await expect(field(page, 'Email (optional)')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByText('Member added')).toBeVisible();
});

test('Enter goes from share to share', async ({ page, request }) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  await shareOf(page, 'Ben').fill('20');
  await page.keyboard.press('Enter');
  await expect(shareOf(page, 'Cleo')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(shareOf(page, 'Cleo')).not.toBeFocused();
});

test('a percentage is typed over the one that was there', async ({ page, request }) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  await press(page, 'Split by: Shares');
  await page.getByRole('radio', { name: 'Percentages' }).click();
  await press(page, 'Ben, 0%');
  await page.keyboard.type('25\n');
  await page.getByRole('button', { name: 'Ben, 25%' }).press('Enter');
  await expect(field(page, 'Ben, %')).toHaveJSProperty('selectionStart', 0);
  await page.keyboard.type('13.33');
  await expect(field(page, 'Ben, %')).toHaveValue('13.33');
});

test('the wheel of a plain mouse scrolls the filter chips', async ({ page, request }) => {
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  await press(page, 'Split equally');
  await saveTransaction(page, 'Fuel');
  await press(page, 'Search in transactions');
  const lastChip = page.getByRole('button', { name: 'Type', pressed: false });
  await page.getByRole('button', { name: 'Payers' }).hover();
  await expect(lastChip).not.toBeInViewport();
  await page.mouse.wheel(0, 400);
  await expect(lastChip).toBeInViewport();
});

test('a phone’s keyboard covers no part of the app', async ({ page, request }) => {
  const edgesOf = async (target: Locator) => {
    const { y = 0, height = 0 } = (await target.boundingBox()) ?? {};
    return [y, y + height] as const;
  };
  const form = page.getByRole('region', { name: 'New expense' });
  const share = shareOf(page, 'Cleo');
  const upright = { width: 390, height: 844 };
  const aboveKeyboard = upright.height - KEYBOARD_HEIGHT;

  await addSoftKeyboard(page);
  await openNewTrip(page, request);
  await startTransaction(page, 'Fuel', '90');
  await share.click();
  await expect.poll(() => edgesOf(form)).toEqual([64, aboveKeyboard]);
  const [barTop, barBottom] = await edgesOf(page.getByRole('toolbar'));
  expect(barBottom).toBe(aboveKeyboard);
  await expect.poll(async () => (await edgesOf(share))[1]).toBeLessThan(barTop);

  await test.step('held sideways, where the keyboard leaves little, the field is in view', async () => {
    await page.setViewportSize({ width: 844, height: 390 });
    // The keyboard takes 60 % of this height.
    await expect.poll(async () => (await edgesOf(share))[1]).toBeLessThan(156);
    await expect(share).toBeInViewport({ ratio: 1 });
    await page.setViewportSize(upright);
    await expect.poll(() => edgesOf(form)).toEqual([64, aboveKeyboard]);
  });

  await press(page, 'Done');
  await expect.poll(() => edgesOf(form)).toEqual([64, upright.height]);
  await press(page, 'Split equally');
  await saveTransaction(page, 'Fuel');

  await press(page, 'Search in transactions');
  await press(page, 'Amount');
  await field(page, 'Min').click();
  await expect.poll(() => edgesOf(page.getByRole('dialog'))).toEqual([0, aboveKeyboard]);
  await press(page, 'Search');
  await press(page, 'Categories');
  const title = page.getByRole('heading', { name: 'Filter by category' });
  await expect.poll(async () => (await edgesOf(title))[0]).toBeLessThan(upright.height / 5);
});
