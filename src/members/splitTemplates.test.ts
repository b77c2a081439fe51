import { makeList, makeMemberOf, makeUser } from '@server/store/records';
import { waitFor } from '@testing-library/react-native';
import { startApp } from '@/testing/startApp';
import { createGroupMaker, type SplitTemplateFields } from './splitTemplates';

const ana = makeUser();
const trip = makeList({ id: 'trip' });

const cooks = (name = 'Cooks', multiplier = 1): SplitTemplateFields => [
  name,
  'factor',
  [{ member_id: 'ana', meta: { type: 'factor', multiplier } }],
];
const stored = (id: string, [name, share_type, shares] = cooks()) => ({
  id,
  list_id: trip.id,
  name,
  share_type,
  shares: shares.map((share) => ({ share })),
});

async function start() {
  const members = [makeMemberOf(trip, ana, { id: 'ana' })];
  const { server, store } = await startApp({ user: ana, lists: [trip], members });
  const makeThunk = createGroupMaker(trip.id);
  return {
    server,
    save: (...fields: SplitTemplateFields) => store.dispatch(makeThunk(...fields)),
    groups: () => server.splitTemplates.where(() => true).map(({ name }) => name),
  };
}

const post = { method: 'POST' };

test('the next press replaces a group whose answer was lost', async () => {
  const { server, save, groups } = await start();
  server.splitTemplates.put(stored('older'));
  // Lets the first look-up through.
  server.faults.push({}, { ...post, drop: 'answer' }, { status: 503 });
  await expect(save(...cooks())).rejects.toThrow();
  expect(groups()).toEqual(['Cooks', 'Cooks']);
  await save(...cooks('Chefs'));
  expect(groups()).toEqual(['Cooks', 'Chefs']);
});

test.each([
  ['the same group from a repeated POST is deleted', cooks(), 1],
  ["somebody else's group with the same name stays", cooks('Cooks', 2), 2],
])('%s', async (_, other, left) => {
  const { server, save, groups } = await start();
  server.faults.push({ ...post, delayMs: 500 });
  const saving = save(...cooks());
  await waitFor(() => expect(server.requests.at(-1)?.method).toBe('POST'), { timeout: 10_000 });
  server.splitTemplates.put(stored('other', other));
  await saving;
  expect(groups()).toHaveLength(left);
});
