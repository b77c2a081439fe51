import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { emptyDisk } from '@/testing/disk';
import { readQueueTexts, writeQueueTexts } from './storedQueue';

const entry = (queue_id: string, name: string) =>
  JSON.stringify({
    queue_id,
    payload: { name, image: { path: 'data:image/png;base64,AAAA' }, second: 'data:,B' },
  });

// Each test has an entry of its own, because the app remembers which pictures it has written.
beforeEach(emptyDisk);

test('the pictures of a queue entry are read again only after it has changed', async () => {
  const taxi = entry('1', 'A "taxi"\nhome');
  await writeQueueTexts(new Map([['1', taxi]]));
  const reads = jest.mocked(encryptedStorage.readAll);
  reads.mockClear();
  expect(await readQueueTexts()).toEqual(new Map([['1', taxi]]));
  expect(reads.mock.calls).toEqual([['queue/']]);
  const stored = (await encryptedStorage.readAll('queue/')).get('queue/1') ?? '';
  expect(stored).not.toContain('data:');

  // As another browser tab does.
  await encryptedStorage.write(new Map([['queue/1', stored.replace('taxi', 'bus')]]));
  expect(await readQueueTexts()).toEqual(new Map([['1', taxi.replace('taxi', 'bus')]]));

  await writeQueueTexts(new Map([['1', null]]));
  expect((await encryptedStorage.readAll('')).size).toBe(0);
});

test('the pictures of an entry are written only once', async () => {
  const tram = entry('3', 'Tram');
  await writeQueueTexts(new Map([['3', tram]]));
  const writes = jest.mocked(encryptedStorage.write);
  writes.mockClear();
  await writeQueueTexts(new Map([['3', tram.replace('Tram', 'Bus')]]));
  expect([...(writes.mock.lastCall?.[0].keys() ?? [])]).toEqual(['queue/3']);
  expect(await readQueueTexts()).toEqual(new Map([['3', tram.replace('Tram', 'Bus')]]));
});

test('an entry that was stored with its pictures is read as it is', async () => {
  await encryptedStorage.write(new Map([['queue/2', entry('2', 'Hotel')]]));
  expect(await readQueueTexts()).toEqual(new Map([['2', entry('2', 'Hotel')]]));
});
