import { expect, type Page, test } from '@playwright/test';
import { openNewTrip } from './editor';
import { field, makePerson, press, signIn } from './people';

async function openLogin(page: Page) {
  await page.goto('/');
  await press(page, 'Log in');
  return page.getByRole('link', { name: 'Forgot password?' });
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
