import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { emptyDatabase, fill, loadDatabase, saveDatabase } from './database';
import { makeList, makeUser } from './records';

let folder = '';
let file = '';
beforeEach(() => {
  folder = mkdtempSync(path.join(tmpdir(), 'zelvanto-'));
  file = path.join(folder, 'household.json');
});
afterEach(() => rmSync(folder, { recursive: true }));

test('a saved database can be loaded again', () => {
  const database = emptyDatabase();
  const [user, list] = [makeUser(), makeList()];
  fill(database, { users: [user], lists: [list] });
  saveDatabase(database, file);
  expect(loadDatabase(file)?.lists.get(list.id)).toEqual(list);
  expect(readdirSync(folder)).toEqual(['household.json']);
});

test.each(['{"users": [{"id": "1"', 'null', '{}', '{"users": 1}'])(
  'the corrupt file %s is renamed and a warning is logged',
  (damaged) => {
    const warn = jest.spyOn(console, 'warn').mockReturnValue();
    writeFileSync(file, damaged);
    expect(loadDatabase(file)).toBeUndefined();

    const [kept = ''] = readdirSync(folder);
    expect(kept).toMatch(/^household\.json\.damaged/);
    expect(readFileSync(path.join(folder, kept), 'utf8')).toBe(damaged);
    expect(warn).toHaveBeenCalledWith(expect.stringContaining(kept));
  },
);
