import { expect, type Locator, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import { itemRow, openList } from './editor';
import { press, row, signIn, swipeLeft, tab } from './people';

test.use({ viewport: { width: 1440, height: 900 }, hasTouch: false });

const COLUMN = [440, 1000];

/** The left and right edge in the window. */
const edgesOf = (element: Locator) =>
  expect.poll(async () => {
    const { x = 0, width = 0 } = (await element.boundingBox()) ?? {};
    return [Math.round(x), Math.round(x + width)];
  });

test('in a wide window the app stands in one centred column and measures by it', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  // It moves the rows down as soon as the archived lists are known.
  await expect(page.getByRole('button', { name: 'Archived (2)' })).toBeVisible();
  const row = page.getByRole('button', { name: /My balance/ }).first();
  await edgesOf(row).toEqual(COLUMN);
  await edgesOf(page.getByRole('region', { name: 'Lists' })).toEqual(COLUMN);

  await test.step('a swipe button is a fifth of the column wide', async () => {
    await swipeLeft(row);
    await edgesOf(page.getByRole('button', { name: 'Archive', exact: true })).toEqual([888, 1000]);
  });

  await test.step('a sheet stays in the column, and a click beside the column closes it', async () => {
    // While the button still moves, Playwright would scroll the list, which closes the row.
    await page.getByRole('button', { name: 'More', exact: true }).click({ scroll: 'none' });
    await edgesOf(page.getByRole('dialog').getByRole('button', { name: 'Cancel' })).toEqual(COLUMN);
    await page.mouse.click(100, 800);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  await test.step('toasts stay in the column', () =>
    edgesOf(page.getByRole('alert')).toEqual(COLUMN));

  await test.step('a window narrower than the column is filled', async () => {
    await page.setViewportSize({ width: 400, height: 900 });
    const other = page.getByRole('button', { name: /My balance/ }).nth(1);
    await edgesOf(other).toEqual([0, 400]);
    await swipeLeft(other);
    await edgesOf(page.getByRole('button', { name: 'Archive', exact: true })).toEqual([320, 400]);
  });
});

test('the wheel and the page keys scroll the list in front, wherever the pointer is', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  const top = row(page, /Sushi night/);
  const turnWheel = async (x: number, distance: number) => {
    await page.mouse.move(x, 150);
    await page.mouse.wheel(0, distance);
  };

  await tab(page, 'Payments').click();
  await expect(top).toBeInViewport();
  await turnWheel(100, 600);
  await expect(top).not.toBeInViewport();
  await page.keyboard.press('Home');
  await expect(top).toBeInViewport();
  await page.keyboard.press('PageDown');
  await expect(top).not.toBeInViewport();
  await page.keyboard.press('PageUp');
  await expect(top).toBeInViewport();

  await test.step('but not beneath a sheet', async () => {
    await press(page, 'Pay & request');
    await expect(page.getByRole('dialog')).toBeVisible();
    await page.keyboard.press('End');
    await turnWheel(100, 600);
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(top).toBeInViewport();
  });

  await test.step('at 400 % zoom, where a header fills the window', async () => {
    await tab(page, 'Lists').click();
    await openList(page, 'Lisbon');
    const latest = itemRow(page, 'Your share of the flights');
    await page.setViewportSize({ width: 320, height: 256 });
    await expect(latest).not.toBeInViewport();
    await turnWheel(160, 200);
    await expect(latest).toBeInViewport();
  });
});

test('a row can be swiped from its picture', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  await page
    .getByRole('button', { name: /My balance/ })
    .locator('img')
    .first()
    .hover();
  await page.mouse.down();
  await page.mouse.move(300, 300, { steps: 5 });
  await page.mouse.up();
  await expect(page.getByRole('button', { name: 'Archive', exact: true })).toBeInViewport();
});
