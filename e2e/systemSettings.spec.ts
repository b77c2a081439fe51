import { expect, test } from '@playwright/test';
import { openNewTrip } from './editor';
import { press, tab } from './people';

test('high contrast shows what is a button and which option is chosen', async ({
  page,
  request,
}) => {
  await page.emulateMedia({ forcedColors: 'active' });
  await openNewTrip(page, request);
  await press(page, 'Add transaction');
  const outlineOf = (name: string) => expect(page.getByRole('radio', { name }));
  await outlineOf('Expense').toHaveCSS('outline', /solid 4px$/);
  await outlineOf('Income').toHaveCSS('outline', /solid 1px$/);
  await expect(page.getByRole('button', { name: 'Save' })).toHaveCSS('outline', /solid 1px$/);
});

test('with reduced motion, the tabs of a list change at once', async ({ page, request }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await openNewTrip(page, request);
  // Two frames after the press, a slide would have moved by a few pixels.
  const place = await tab(page, 'Balance').evaluate(async (element: HTMLElement) => {
    element.click();
    for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame);
    return document.querySelectorAll('[role=tabpanel]')[1]?.getBoundingClientRect().x;
  });
  expect(place).toBe(0);
});

test('with reduced motion, the welcome picture stays', async ({ page }) => {
  await page.clock.install();
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  const caption = page.getByText('Keep track of all your group expenses');
  await expect(caption).toBeVisible();
  for (let seconds = 0; seconds < 12; seconds++) await page.clock.runFor(1000);
  await expect(caption).toBeVisible({ timeout: 1000 });
});
