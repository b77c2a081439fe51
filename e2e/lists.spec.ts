/*
 * Checks the overview of a user's lists in a browser: how rows react to touch, swipe, keyboard and
 * right click, how lists are archived or left, and how the feed pages, refreshes, retries and
 * works offline. Tests either sign in to the demo household or store records for a new user first,
 * and then find rows by list name through rowOf. A larger modified_at puts a list higher, which is
 * how tests decide what stands on top. Retrying and persisting take real time, hence the long
 * waits.
 */
import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import { DEMO_SIGN_IN } from '../server/demo/household';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  splitEqually,
} from '../server/store/records';
import { addRecords, makePerson, press, pullDown, signIn, swipeLeft } from './people';

/** Creates a user who is a member of these lists; the first is the most recently modified. */
async function makePersonOn(request: APIRequestContext, ...names: string[]) {
  const person = await makePerson(request);
  // The first name gets 2,000,000,000, the second 1,999,999,999, and so on down. The arrays keep
  // the order of the names, so the first list belongs with the first member.
  const lists = names.map((name, index) => makeList({ name, modified_at: 2_000_000_000 - index }));
  const members = lists.map((list) => makeMemberOf(list, person));
  await addRecords(request, { lists, members });
  return { person, lists, members };
}

/**
 * The text after the name keeps Trip 4 from also matching Trip 40.
 */
const rowOf = (page: Page, name: string) =>
  page.getByRole('button', { name: `${name} My balance` });

test('a list row shows the image, the balance and the latest activity', async ({ page }) => {
  await signIn(page, DEMO_SIGN_IN);
  const list = page.getByRole('button', { name: 'Canal Street 12' });
  await expect(list).toContainText('My balance: -€49.72');
  await expect(list).toContainText('You paid €63.85 for Groceries for the week');
  const picture = list.locator('img');
  await expect(picture).toHaveAttribute('src', /pictures/);
  // A source address does not prove that the file arrived. The natural width stays 0 until the
  // browser has loaded an image.
  await expect(picture).not.toHaveJSProperty('naturalWidth', 0);
});

test('a touch shows without timers, which Chromium holds back while a finger is down', async ({
  page,
}) => {
  await signIn(page, DEMO_SIGN_IN);
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchCancel', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  // Comes after signing in, so that the app can start with working timers. From here on, a
  // callback given to setTimeout never runs, and a highlight that waited for one would not appear.
  await page.evaluate(() => Object.assign(window, { setTimeout: () => 0 }));

  for (const [target, property] of [
    [page.getByRole('button', { name: 'Canal Street 12' }), 'background-color'],
    [page.getByRole('tab', { name: 'Payments' }), 'opacity'],
  ] as const) {
    // Keeps the value at rest, so the test needs no fixed colour or opacity and only asks that a
    // finger changes it.
    const look = await target.evaluate(
      (it, name) => getComputedStyle(it).getPropertyValue(name),
      property,
    );
    const { x = 0, y = 0 } = (await target.boundingBox()) ?? {};
    await touch('touchStart', { x: x + 30, y: y + 30 });
    await expect(target).not.toHaveCSS(property, look);
    // A cancelled touch does not count as a tap, so the row does not open and the next target
    // stays on screen.
    await touch('touchCancel');
  }
});

test('the separator under a row that was the last one is not covered by the next row', async ({
  page,
  request,
}) => {
  const { person } = await makePersonOn(request, 'Flat');
  // Without advertisements, which would stand between the two rows.
  await page.route('**/remote-config.json*', (route) => route.abort());
  await signIn(page, person);
  await expect(rowOf(page, 'Flat')).toBeVisible();
  const trip = makeList({ name: 'Trip' });
  await addRecords(request, { lists: [trip], members: [makeMemberOf(trip, person)] });
  // Only the page's date jumps ahead, while its timers go on. The lists then count as old, and
  // coming back to their tab fetches them again, now with Trip.
  await page.clock.setFixedTime(Date.now() + 10 * 60_000);
  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByRole('tab', { name: 'Lists' }).click();
  await expect(rowOf(page, 'Trip')).toBeVisible();

  // The bottom of a rectangle is where the next pixel line begins, and the separator is expected
  // there. If the next row covered it, the topmost element would be part of that row and taller
  // than one pixel.
  const heightBelow = await rowOf(page, 'Flat').evaluate((row) => {
    const { left, bottom } = row.getBoundingClientRect();
    return document.elementFromPoint(left + 1, bottom)?.clientHeight;
  });
  expect(heightBelow).toBe(1);
});

test('the button for the first list is in view on a small phone', async ({ page, request }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await signIn(page, await makePerson(request));
  const button = page.getByRole('button', { name: 'Add your first list' });
  await expect(button).toBeInViewport({ ratio: 1 });
});

test('a list can be archived and unarchived by swiping', async ({ page, request }) => {
  const { person } = await makePersonOn(request, 'Flat', 'Trip');
  await signIn(page, person);
  await swipeLeft(rowOf(page, 'Trip'));
  await press(page, 'Archive');
  await expect(rowOf(page, 'Trip')).toBeHidden();
  await expect(rowOf(page, 'Flat')).toBeVisible();

  await press(page, 'Archived (1)');
  await swipeLeft(rowOf(page, 'Trip'));
  await press(page, 'Unarchive');
  await expect(page.getByText('No archived lists')).toBeVisible();
  await page.goBack();
  await expect(rowOf(page, 'Trip')).toBeVisible();
  // This matches the button with any count, so it has to be gone altogether once no list is
  // archived.
  await expect(page.getByRole('button', { name: 'Archived' })).toBeHidden();
});

test('a row mounts its swipe buttons during its first drag, also after it was recycled', async ({
  page,
  request,
}) => {
  const names = Array.from({ length: 40 }, (_, index) => `Trip ${index + 1}`);
  const { person } = await makePersonOn(request, ...names);
  await signIn(page, person);
  // Hovering puts the pointer in place for the drag below and must not mount the buttons yet.
  await rowOf(page, 'Trip 2').hover();
  const label = page.getByText('More', { exact: true });
  await expect(label).toHaveCount(0);

  // The drag starts to the right, where there is nothing to uncover.
  const { y = 0 } = (await rowOf(page, 'Trip 2').boundingBox()) ?? {};
  await page.mouse.down();
  await page.mouse.move(300, y + 40, { steps: 5 });
  // Still the same drag, now turning left: the buttons have to be there before the mouse is
  // released.
  await page.mouse.move(50, y + 40, { steps: 5 });
  await expect(label).toBeInViewport();
  await page.mouse.up();
  const archive = page.getByRole('button', { name: 'Archive', exact: true });
  await expect(archive).toBeInViewport({ ratio: 0.99 });

  // The list that takes over the recycled row must not be open.
  await archive.press('Enter');
  await expect(rowOf(page, 'Trip 2')).toBeHidden();
  // The locator is not tied to a row, so it would also find an open button on the list that moved
  // up.
  await expect(archive).toBeHidden();

  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(rowOf(page, 'Trip 40')).toBeInViewport({ timeout: 300 });
  }).toPass();
  await swipeLeft(rowOf(page, 'Trip 39'));
  await expect(archive).toBeInViewport({ ratio: 0.99 });
  await archive.press('Enter');
  await expect(rowOf(page, 'Trip 39')).toBeHidden();
});

test('the keyboard archives a list without a swipe', async ({ page, request }) => {
  const { person } = await makePersonOn(request, 'Flat', 'Trip');
  await signIn(page, person);
  await rowOf(page, 'Trip').press('ContextMenu');
  const archive = page.getByRole('button', { name: 'Archive', exact: true });
  // A sheet ignores presses while it slides in. The trial waits for it to stand still.
  await archive.click({ trial: true });
  await archive.press('Enter');
  await expect(page.getByRole('button', { name: 'Archived (1)' })).toBeVisible();
});

test('leaving a list asks for confirmation, twice if the balance is not zero', async ({
  page,
  request,
}) => {
  const { person, lists, members } = await makePersonOn(request, 'Flat', 'Trip');
  const [flat] = lists;
  const [ada] = members;
  const ben = makeMember({ list_id: flat?.id });
  // Ben paid 30.00 for two, so the signed-in user owes 15.00 on Flat and nothing on Trip. That
  // difference decides how many confirmations follow.
  const shares = splitEqually(euros(3000), [`${ada?.id}`, ben.id]);
  const tea = makeExpense({ list_id: flat?.id, payed_by_id: ben.id, amount: euros(3000), shares });
  await addRecords(request, { members: [ben], expenses: [tea] });
  await signIn(page, person);

  await expect(rowOf(page, 'Flat')).toContainText('-€15.00');
  await rowOf(page, 'Trip').click({ button: 'right' });
  await press(page, 'Leave list');
  await press(page, 'Leave');
  await expect(page.getByText(`You've left Trip`)).toBeVisible();
  await expect(rowOf(page, 'Trip')).toBeHidden();

  await rowOf(page, 'Flat').click({ button: 'right' });
  await press(page, 'Leave list');
  await expect(page.getByText('You still have outstanding balance on the list.')).toBeVisible();
  await press(page, 'Leave list');
  await press(page, 'Leave');
  await expect(page.getByText('You are all set to go')).toBeVisible();
});

test.describe('with the files that the service worker keeps', () => {
  // The reload below happens without a network, so the page and its code have to come from the
  // service worker and the lists from the stored state.
  test.use({ serviceWorkers: 'allow' });

  test('offline, the feed shows an error, retries, and later works from the cache', async ({
    page,
    request,
  }) => {
    const { person } = await makePersonOn(request, 'Flat');
    await page.route('**/api/lists?*', (route) => route.abort());
    await signIn(page, person);
    await expect(page.getByText('We can’t connect.')).toBeVisible();
    await page.unrouteAll();
    // Nothing is pressed here: the feed has to ask again by itself, and the longer timeout leaves
    // room for the pause before it does.
    await expect(rowOf(page, 'Flat')).toBeVisible({ timeout: 15_000 });

    // Waits until the state is persisted, which happens after a delay.
    await page.waitForTimeout(3000);
    // Unlike the route above, this also cuts off the document and the scripts that the reload asks
    // for.
    await page.context().setOffline(true);
    await page.reload();
    await expect(rowOf(page, 'Flat')).toBeVisible();
  });
});

test('the page reads the stored lists while the code of the app is loading', async ({
  page,
  request,
}) => {
  const { person } = await makePersonOn(request, 'Flat');
  await signIn(page, person);
  await expect(rowOf(page, 'Flat')).toBeVisible();
  // Waits until the state is persisted, which happens after a delay.
  await page.waitForTimeout(3000);

  // Set only now, because the first visit needs the scripts to store the lists. After the reload
  // they cannot load, so the page itself has to start the reading.
  await page.route('**/static/js/**', (route) => route.abort());
  await page.reload();
  const entries = await page.evaluate(() => window.storedState?.getReader().read());
  expect(JSON.stringify(entries)).toContain('Flat');
});

test('the feed retries automatically after a server error', async ({ page, request }) => {
  const { person } = await makePersonOn(request, 'Flat');
  const body = { message: 'Out of order' };
  // The fault names this user, and it is registered before the sign-in because the very first
  // request for the feed should meet it.
  await request.post('/test/faults', {
    data: { path: '/api/lists?page=1', user_id: person.id, status: 500, body },
  });
  await signIn(page, person);
  await expect(page.getByText('Out of order')).toBeVisible();
  // A failed request must not pass for a user without lists.
  await expect(page.getByText('You are all set to go')).toBeHidden();
  await expect(rowOf(page, 'Flat')).toBeVisible({ timeout: 15_000 });
});

test('scrolling loads more pages, and pull-to-refresh shows new lists', async ({
  page,
  request,
}) => {
  const names = Array.from({ length: 40 }, (_, index) => `Trip ${index + 1}`);
  const { person, lists } = await makePersonOn(request, ...names);
  await signIn(page, person);
  await rowOf(page, 'Trip 1').hover();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(rowOf(page, 'Trip 40')).toBeInViewport({ timeout: 300 });
  }).toPass();
  // Screen readers and the Tab key follow the DOM order, so it must match the visual order.
  await expect(async () => {
    const rows = await page.getByRole('button', { name: /^Trip/ }).allTextContents();
    // Drops the first five characters and lets parseInt stop at the first one that is no digit, so
    // "Trip 12" followed by a label gives 12.
    const numbers = rows.map((row) => Number.parseInt(row.slice('Trip '.length), 10));
    expect(numbers).toEqual(numbers.toSorted((a, b) => a - b));
  }).toPass({ timeout: 5000 });
  await page.mouse.wheel(0, -5000);
  await expect(rowOf(page, 'Trip 1')).toBeInViewport();

  // News takes over the id of Trip 40, of which the user is a member already, so it needs no
  // member record. Its modified_at is above that of the other lists and brings it to the top.
  const [last] = lists.slice(-1);
  await addRecords(request, {
    lists: [makeList({ ...last, name: 'News', modified_at: 2_100_000_000 })],
  });
  await pullDown(rowOf(page, 'Trip 1'));
  await expect(rowOf(page, 'News')).toBeInViewport();
});
