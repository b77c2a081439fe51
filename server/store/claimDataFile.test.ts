import { randomUUID } from 'node:crypto';
import { claimDataFile } from './claimDataFile';

test('the lock rejects a second server and reports the URL of the first', async () => {
  const file = `${randomUUID()}.json`;
  const first = await claimDataFile(file, () => 'http://localhost:3000');
  const claimAgain = () => claimDataFile(file, () => '');
  await expect(claimAgain()).rejects.toThrow('already runs at http://localhost:3000');
  first.close();
  (await claimAgain()).close();
});
