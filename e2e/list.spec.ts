/*
 * Drives the screen of one list in a browser: its collapsing header, its tabs, the paging and
 * refreshing of its rows, its offline panels and its picture. Records are stored before the
 * sign-in, and signInWithTrip stops at the overview while openTrip goes on into the list. Higher
 * dinner numbers are older, so a test can add newer rows on top by passing zero or a negative
 * number. Layout is checked through pixel positions, which a wheel event changes only some time
 * after its call returns.
 */
import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import { range } from 'es-toolkit/math';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  splitEqually,
} from '../server/store/records';
import {
  addRecords,
  field,
  goBackFrom,
  listenToConsole,
  makePerson,
  press,
  signIn,
  tab,
} from './people';
import { addPicture } from './pictures';

/**
 * The signed-in user gets an image because one drag below has to begin on a photo.
 */
const PHOTO = { small: '/favicon.ico', medium: '/favicon.ico', large: null, original: null };

/**
 * Signs in a user whose list "Trip" has "Dinner 1", "Dinner 2" … from the top, one a day. Resolves to a
 * function that makes another, such as "Dinner 0" above them.
 */
async function signInWithTrip(page: Page, request: APIRequestContext, dinners: number) {
  const avatar = { image: PHOTO, initials: 'NV', user_id: null };
  const person = await makePerson(request, { avatar });
  const list = makeList({ name: 'Trip' });
  const members = [makeMemberOf(list, person), makeMember({ list_id: list.id, nickname: 'Ben' })];
  const memberIds = members.map(({ id }) => id);
  // Day 0 of June is 31 May, so number 1 falls on 30 May, number 60 on 1 April and number -5 on 5
  // June. Two members share 10.00, so the payer, who is the signed-in user, gets 5.00 back.
  const makeDinner = (number: number) =>
    makeExpense({
      list_id: list.id,
      name: `Dinner ${number}`,
      payed_by_id: memberIds[0],
      payed_on: new Date(Date.UTC(2024, 5, -number)).toISOString().slice(0, 10),
      amount: euros(1000),
      shares: splitEqually(euros(1000), memberIds),
    });
  const expenses = range(1, dinners + 1).map(makeDinner);
  await addRecords(request, { lists: [list], members, expenses });
  await signIn(page, person);
  // Once this row shows, the overview has its data. The offline tests rely on that, as they cut
  // connections right after this function returns.
  await expect(tripRow(page)).toBeVisible();
  return makeDinner;
}

const tripRow = (page: Page) => page.getByRole('button', { name: 'Trip My balance' });
/**
 * Names match by substring, so the words after the number keep Dinner 1 from also finding Dinner
 * 10.
 */
const dinner = (page: Page, number: number) =>
  page.getByRole('button', { name: `Dinner ${number} Paid by you` });
const topOfTabs = async (page: Page) => (await page.getByRole('tablist').boundingBox())?.y ?? 0;

async function openTrip(page: Page, request: APIRequestContext, dinners: number) {
  const makeDinner = await signInWithTrip(page, request, dinners);
  await tripRow(page).click();
  await expect(dinner(page, 1)).toBeVisible();
  return makeDinner;
}

/**
 * The wheel acts on whatever lies under the pointer, so the pointer is moved over the rows first.
 */
async function scroll(page: Page, distance: number) {
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, distance);
}

/**
 * The steps in between let the page see a drag in progress instead of one jump. Moving left brings
 * in the next tab.
 */
async function dragSideways(page: Page, from: number, to: number) {
  await page.mouse.move(from, 350);
  await page.mouse.down();
  await page.mouse.move(to, 350, { steps: 8 });
  await page.mouse.up();
}

/**
 * Sends touch events through Chromium's debugging protocol. From 340 to 40, the finger passes 310,
 * 280 and so on in ten steps. The last event carries no points, since the finger has left the
 * screen.
 */
async function swipe(page: Page, from: number, to: number) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...xs: number[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: xs.map((x) => ({ x, y: 380 })) });
  await touch('touchStart', from);
  for (const step of range(1, 11)) await touch('touchMove', from + ((to - from) * step) / 10);
  await touch('touchEnd');
}

test('the header scrolls away, also over a short list, and stays away in the next tab', async ({
  page,
  request,
}) => {
  await openTrip(page, request, 1);
  await expect(dinner(page, 1)).toContainText('€10.00+€5.00');
  const open = await topOfTabs(page);

  await scroll(page, 60);
  // The tabs follow the wheel pixel for pixel until the header is gone at 140; the next 1000
  // pixels move them no further.
  await expect.poll(() => topOfTabs(page)).toBe(open - 60);
  await scroll(page, 1000);
  await expect.poll(() => topOfTabs(page)).toBe(open - 140);
  await expect(page.getByRole('button', { name: 'Edit Picture' })).toBeHidden();

  await tab(page, 'Balance').click();
  const settle = page.getByRole('button', { name: 'Settle all balances' });
  await expect(settle).toBeInViewport({ ratio: 1 });
  // Under a full header, this button would lie below the first position of the tabs. A smaller y
  // shows that the header stayed away.
  expect((await settle.boundingBox())?.y).toBeLessThan(open - 60);

  // The balance tab brings the header back, and moves the hidden transactions along.
  await scroll(page, -1000);
  await expect.poll(() => topOfTabs(page)).toBe(open);
  await tab(page, 'Transactions').click();
  expect((await dinner(page, 1).boundingBox())?.y).toBeGreaterThan(open + 48);
});

test('a drag with the mouse changes the tab, and the Tab key stays in the one in front', async ({
  page,
  request,
}) => {
  const messages = listenToConsole(page);
  await openTrip(page, request, 3);
  await dragSideways(page, 340, 40);
  await expect(tab(page, 'Balance')).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByRole('button', { name: 'Ben' })).toContainText('-€15.00');
  await expect(dinner(page, 1)).toBeHidden();

  // Focusing a tab does not select it, so Balance stays in front, and the Tab key has to land in
  // its panel.
  await tab(page, 'Settlements').focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Settle all balances' })).toBeFocused();

  // This one begins on a photo, which browsers would drag by itself.
  await dragSideways(page, 50, 340);
  await expect(dinner(page, 1)).toBeInViewport({ ratio: 1 });

  // Tabs leave no entries in the browser's history.
  await tab(page, 'Balance').click();
  await page.goBack();
  await expect(tripRow(page)).toBeVisible();
  expect(messages).toEqual([]);
});

test('a finger swipes through all tabs and back', async ({ page, request }) => {
  await openTrip(page, request, 3);
  // Each swipe begins on the tab that the previous one reached, so the order of these entries
  // matters.
  for (const [from, to, name] of [
    [340, 40, 'Balance'],
    [340, 40, 'Settlements'],
    [40, 340, 'Balance'],
    [40, 340, 'Transactions'],
  ] as const) {
    await swipe(page, from, to);
    await expect(tab(page, name)).toHaveAttribute('aria-selected', 'true');
  }
});

test('scrolling loads further pages, and the position survives a visit to an item', async ({
  page,
  request,
}) => {
  await openTrip(page, request, 60);
  // A wheel turn gets no further than the rows loaded so far, so it is repeated until the last
  // page is there. The short timeout leaves time for more turns.
  await expect(async () => {
    await scroll(page, 2000);
    await expect(dinner(page, 60)).toBeInViewport({ timeout: 500 });
  }).toPass();

  await dinner(page, 60).click();
  await expect(tab(page, 'Balance')).toBeHidden();
  await page.goBack();
  await expect(dinner(page, 60)).toBeInViewport();
});

test('an older row keeps its place and the focus while others add expenses', async ({
  page,
  request,
}) => {
  // The clock is replaced before the page loads, so that the timer behind the periodic refresh can
  // be advanced by hand.
  await page.clock.install();
  const makeDinner = await openTrip(page, request, 60);
  const row = dinner(page, 40);
  await expect(async () => {
    await scroll(page, 500);
    await expect(row).toBeInViewport({ timeout: 500 });
  }).toPass();
  await row.focus();
  const place = async () => (await row.boundingBox())?.y ?? Number.NaN;
  const refresh = async () => {
    // Starts listening before the clock jumps 61 seconds, or the answer could arrive unnoticed.
    const answer = page.waitForResponse(/list_items.*[?&]page=1&/);
    await page.clock.fastForward('01:01');
    await answer;
  };

  // In one of these positions, a day's heading stands at the upper edge.
  for (const number of range(0, -5, -1)) {
    // Scrolling down by 22 moves the row up by 22. From there, the dinners 0 to -4, added above it
    // one per round, must not shift it.
    const expected = (await place()) - 22;
    await scroll(page, 22);
    await expect.poll(place).toBe(expected);
    await addRecords(request, { expenses: [makeDinner(number)] });
    // The second answer comes after the first one has been drawn.
    await refresh();
    await refresh();
    // Read once, because a poll would also accept a row that jumps first and returns later.
    expect(await place()).toBe(expected);
  }
  await expect(row).toBeFocused();
  await expect(async () => {
    await scroll(page, -2000);
    await expect(dinner(page, -4)).toBeInViewport({ timeout: 500 });
  }).toPass();

  // At the top of the list, a new expense shows in the place of the first one.
  await scroll(page, -2000);
  const top = (await dinner(page, -4).boundingBox())?.y;
  await addRecords(request, { expenses: [makeDinner(-5)] });
  await refresh();
  await refresh();
  expect((await dinner(page, -5).boundingBox())?.y).toBe(top);
});

for (const [what, unreachable] of [
  ['list', '**/api/**'],
  ['items', '**/list_items?*'],
] as const) {
  test(`offline, a retry panel stands for the never loaded ${what}`, async ({ page, request }) => {
    // Stops at the overview, because opening the list now would load what has to be missing.
    await signInWithTrip(page, request, 1);
    await page.route(unreachable, (route) => route.abort());
    await tripRow(page).click();
    await expect(page.getByText('We can’t connect.')).toBeVisible();
    // Missing data must not pass for an empty list.
    await expect(page.getByText('There are no expenses yet.')).toBeHidden();

    await page.unroute(unreachable);
    await press(page, 'Tap to retry');
    await expect(dinner(page, 1)).toBeVisible();
  });
}

test('a list gets a picture in its header, then a new name and no picture', async ({
  page,
  request,
}) => {
  await openTrip(page, request, 1);
  await addPicture(page);
  const picture = page.getByRole('button', { name: 'Photo, Trip' }).locator('img');
  await expect(picture.last()).toHaveAttribute('src', /pictures/);

  await press(page, 'List info');
  await press(page, 'Edit');
  const save = page.getByRole('button', { name: 'Save' });
  await expect(save).toBeDisabled();
  await press(page, 'Edit Picture');
  await press(page, 'Delete photo');
  await expect(save).toBeEnabled();
  await field(page, 'List name').fill('Lisbon');
  await save.click();

  await goBackFrom(page, '/list-info');
  await expect(page.getByRole('button', { name: 'Lisbon' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Edit Picture' })).toBeVisible();
});
