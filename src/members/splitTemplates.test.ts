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
  function openForm() {
    const makeThunk = createGroupMaker(trip.id);
    return (...fields: SplitTemplateFields) => store.dispatch(makeThunk(...fields));
  }
  return {
    server,
    save: openForm(),
    saveElsewhere: openForm(),
    groups: () => server.splitTemplates.where(() => true).map(({ name }) => name),
  };
}

const post = { method: 'POST' };

test('a changed group leaves an equal one alone that somebody has made since the first try', async () => {
  const { server, save, saveElsewhere, groups } = await start();
  server.faults.push({ ...post, drop: 'request' });
  await expect(save(...cooks())).rejects.toThrow();
  await saveElsewhere(...cooks());
  await save(...cooks('Chefs'));
  expect(groups()).toEqual(['Cooks', 'Chefs']);
});

test.each([
  ['a group is there once', cooks(), ['other']],
  ["somebody else's group with the same name stays", cooks('Cooks', 2), ['other', 'own']],
])('after a repeated POST %s', async (_, other, left) => {
  const { server, save } = await start();
  server.faults.push({ ...post, delayMs: 500 });
  const saving = save(...cooks());
  await waitFor(() => expect(server.requests.at(-1)?.method).toBe('POST'), { timeout: 10_000 });
  server.splitTemplates.put(stored('other', other));
  await saving;
  const ids = server.splitTemplates.where(() => true).map(({ id }) => id);
  expect(ids.map((id) => (id === 'other' ? id : 'own'))).toEqual(left);
});

test('a group can be made like an older one that this device has not fetched', async () => {
  const { server, save } = await start();
  server.splitTemplates.put(stored('older'));
  expect(await save(...cooks())).not.toBe('older');
  expect(server.splitTemplates.size).toBe(2);
});

test('trying again makes no second group, though the server could list none when its answer was lost', async () => {
  const { server, save, groups } = await start();
  server.faults.push({ method: 'GET', status: 503, times: 2 }, { ...post, drop: 'answer' });
  await expect(save(...cooks())).rejects.toThrow();
  await save(...cooks());
  expect(groups()).toEqual(['Cooks']);
});

test('a group that two people create at the same moment does not vanish', async () => {
  const { save, saveElsewhere, groups } = await start();
  await Promise.all([save(...cooks()), saveElsewhere(...cooks())]);
  expect(groups()).toContain('Cooks');
});
