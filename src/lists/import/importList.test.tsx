import { makeList, makeMember } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { importSplitwiseCSV } from '@/api/endpoints/imports';
import { pickCsvFile } from '@/platform/storage/csvPicker';
import { navigationRef } from '@/shell/routing/navigationRef';
import { CreateListStartView } from '@/shell/routing/screenParams';
import { selectListsById } from '@/state/slices/lists';
import { openApp } from '@/testing/openApp';
import { startApp } from '@/testing/startApp';
import { discardEmptyListThunk } from './thunks';

const HEADER = 'Date,Description,Category,Cost,Currency,Ann,Bob';
const ROW = '2024-05-01,Lunch,General,10.00,GBP,5.00,-5.00';
const CSV = `Exported today\n${HEADER}\n\n${ROW}\n`;
const FINISHED = /successfully imported/;

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));

async function chooseFile(text: string) {
  const app = await openApp();
  const params = { view: CreateListStartView.Import };
  navigationRef.navigate('CreateList', { screen: 'Start', params });
  jest.mocked(pickCsvFile).mockResolvedValueOnce({ name: 'Trip.csv', text });
  await press('Choose file');
  return app;
}

async function fillInForm(text = CSV) {
  const app = await chooseFile(text);
  expect(await button('Import list')).toBeDisabled();
  await press(/Pick yourself/);
  fireEvent.press(await screen.findByRole('radio', { name: 'Ann' }));
  await waitFor(async () => expect(await button('Import list')).toBeEnabled());
  return app;
}

test.each([
  ['binary', '\u0089PNG\r\n\u001a\n\0\0,,\uFFFD,,"\0,,\0\n,,,,,\uFFFD', /not appear to be a valid/],
  ['written with decimal commas', CSV.replace('10.00', '"10,00"'), /not appear to be a valid/],
  ['with a name twice', `${HEADER},Ann\n${ROW}`, /are not unique/],
  ['too long', `${HEADER}${`\n${ROW}`.repeat(3499)}`, /only accept 3000 records/],
])('a file that is %s gets its message and creates nothing', async (_, text, message) => {
  const { server } = await chooseFile(text);
  await screen.findByText(message);
  expect(server.lists.size).toBe(0);
});

test('the whole file is sent, with the first name mapped to the own member', async () => {
  const { server } = await fillInForm();
  await press('Import list');
  await screen.findByText(FINISHED);

  expect(server.lists.where()).toMatchObject([{ name: 'Trip', currency: 'GBP' }]);
  const sent = server.requests.find(({ path }) => path === '/api/imports')?.body ?? '';
  const member_mapping = { Ann: server.members.where()[0]?.id };
  expect(JSON.parse(sent).import.payload).toEqual({ csv: CSV, member_mapping });
  await press('Got it!');
  await screen.findByText('2 members');
});

test.each<[Fault['drop'], string | RegExp]>([
  ['request', FINISHED],
  ['answer', '2 members'],
])('after a lost %s the form stays, and a retry imports once', async (drop, outcome) => {
  const { server } = await fillInForm();
  server.faults.push({ method: 'POST', path: '/api/imports', drop });
  fireEvent.changeText(screen.getByLabelText('List name'), 'London');
  await press('Import list');
  await screen.findByText("Can't establish connection.");
  await waitFor(async () => expect(await button('Import list')).toBeEnabled());
  expect(screen.getByText('Ann')).toBeOnTheScreen();

  await press('Import list');
  await screen.findByText(outcome);
  expect(server.lists.where()).toMatchObject([{ name: 'London' }]);
  expect([server.members.size, server.expenses.size]).toEqual([2, 1]);
});

test('neither a failed status request nor a failed member refresh fails an import', async () => {
  const { server } = await fillInForm();
  server.faults.push({ method: 'GET', path: '/api/imports/', status: 503 });
  await press('Import list');
  await screen.findByText(/We are now importing/);
  server.faults.push({ method: 'GET', path: '/api/lists/', status: 503 });
  await screen.findByText(FINISHED);
  expect(server.faults).toEqual([]);
});

test.each<[string, string, Fault[]]>([
  ['the status "error"', CSV.replace('-5.00', '-'), []],
  ['a refusal', CSV, [{ method: 'GET', path: '/api/imports/', status: 404 }]],
])('%s shows the error panel, which leads back to the start', async (_, text, faults) => {
  const { server } = await fillInForm(text);
  server.faults.push(...faults);
  await press('Import list');
  await screen.findByText('Oops! Your import failed...');
  await press('Got it!');
  expect(await button('Choose file')).toBeOnTheScreen();
});

test('an import that a repeated request doubled fails, and its list is left', async () => {
  const { server } = await fillInForm();
  server.faults.push({ method: 'POST', path: '/api/imports', delayMs: 500 });
  await press('Import list');
  await waitFor(() => expect(server.requests.at(-1)?.path).toBe('/api/imports'));
  const [own] = server.members.where();
  await importSplitwiseCSV(own?.list_id ?? '', CSV, { Ann: own?.id ?? '' });

  await screen.findByText('Oops! Your import failed...');
  expect(server.members.get(own?.id ?? '').user_id).toBeNull();
});

test('a failed import leaves no empty list behind', async () => {
  const { server, store } = await fillInForm(CSV.replace('-5.00', '-'));
  await press('Import list');
  await screen.findByText('Oops! Your import failed...');
  await waitFor(() => expect(selectListsById(store.getState())).toEqual({}));
  expect(server.members.where()).toMatchObject([{ deleted_at: expect.any(Number) }]);
});

test('a list into which a part of the file was imported stays', async () => {
  const list = makeList();
  const { server, store } = await startApp({ lists: [list] });
  server.members.put(makeMember({ list_id: list.id, nickname: 'Bob' }));
  await store.dispatch(discardEmptyListThunk(list.id));
  expect(server.members.where(({ deleted_at }) => !deleted_at)).toHaveLength(2);
});
