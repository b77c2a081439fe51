import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import { makeList, makeMember, makeMemberOf } from '../server/store/records';
import { addRecords, field, makePerson, press, signIn } from './people';

/** Signs in as Ana and opens her list with Ben and Cleo. */
async function openList(page: Page, request: APIRequestContext) {
  const ana = await makePerson(request, { first_name: 'Ana' });
  const list = makeList({ name: 'Trip' });
  const guests = ['Ben', 'Cleo'].map((nickname) => makeMember({ list_id: list.id, nickname }));
  await addRecords(request, { lists: [list], members: [makeMemberOf(list, ana), ...guests] });
  await signIn(page, ana);
  await page.getByRole('button', { name: 'Trip' }).click();
  return list;
}

/** The groups screen has no deep link, so it is opened the way a reload restores a screen. */
async function openGroups(page: Page, listId: string) {
  const routes = [
    { name: 'SignedIn' },
    { name: 'List', params: { id: listId } },
    { name: 'ManageGroups', params: { listId } },
  ];
  await page.addInitScript(
    (value) => {
      sessionStorage.setItem('beforeReload', JSON.stringify({ address: location.href, value }));
    },
    { routes },
  );
  await page.reload();
  // The list screen underneath loads the members that the group editor shows.
  await page.waitForResponse(/\/members\?/);
}

test('a group is created, changed to percentages and deleted', async ({ page, request }) => {
  const list = await openList(page, request);
  await openGroups(page, list.id);
  await expect(page.getByText('No groups yet')).toBeVisible();

  await press(page, 'Create group');
  await field(page, 'Group name').fill('Drivers');
  await press(page, 'Ana, +1');
  await press(page, 'Ana, +1');
  await press(page, 'Ben, 0x');
  await press(page, 'Save');
  await press(page, 'Drivers, 2 Group members');
  await expect(page.getByRole('button', { name: 'Ana, 2x' })).toBeVisible();

  await press(page, 'Split by: Shares');
  await page.getByRole('radio', { name: 'Percentages' }).click();
  await press(page, 'Ana, 0%');
  await page.keyboard.type('33,333');
  await press(page, 'Ben, 0%');
  await page.keyboard.type('50');
  await press(page, 'Cleo, 0%');
  await press(page, '16.67% remaining');
  await expect(page.getByRole('button', { name: 'Cleo, 16.67%' })).toBeVisible();
  await press(page, 'Save');
  await press(page, 'Drivers, 3 Group members');
  await expect(page.getByRole('button', { name: 'Ana, 33.33%' })).toBeVisible();

  await press(page, 'Delete group');
  await press(page, 'OK, remove!');
  await expect(page.getByText('No groups yet')).toBeVisible();
});
