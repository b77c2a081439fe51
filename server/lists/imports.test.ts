/*
 * Runs CSV texts through the import API and compares the resulting balances with the totals in the
 * file. The helper importRows seeds a list, imports the rows and asks for the status twice, as a
 * polling client would. The tests cover several payers, transfers, another currency and files that
 * must leave the list unchanged.
 */
import { apiCalls } from '@/api/apiCalls';
import { startApp } from '@/testing/startApp';
import { totalsOf } from '../settlement/totals';
import { makeList } from '../store/records';

const list = makeList();
/**
 * Starts with a byte order mark, which the reader has to cope with. The columns after Currency are
 * the people's names.
 */
const HEADER = '\uFEFFDate,Description,Category,Cost,Currency,Ann,Bob,Cleo';

async function importRows(...rows: string[]) {
  const { server } = await startApp({ lists: [list] });
  const csv = [HEADER, '', ...rows].join('\r\n');
  // Bob is mapped to the member that is on the list already, so his amounts appear under that
  // nickname, Noor. Ann and Cleo have no mapping and become new members.
  const mapping = { Bob: server.members.where()[0]?.id ?? '' };
  const { id } = (await apiCalls.importSplitwiseCSV(list.id, csv, mapping)).import;
  const status = async (key: string) => (await apiCalls.getImportApi(id, key)).import.status;
  const totals = totalsOf(server, list.id);
  const balances = Object.fromEntries(
    server.members.where().map(({ id, nickname }) => [nickname, totals.get(id)?.balance ?? 0]),
  );
  // The array awaits its elements in order, so the second request is sent after the first has been
  // answered.
  return { server, balances, statuses: [await status('first'), await status('second')] };
}

test("the balances after an import are the file's totals", async () => {
  const { server, balances, statuses } = await importRows(
    '2024-05-01,"Pizza, wine",Dining out,10.00,EUR,6.67,-3.33,-3.34',
    '02-05-2024,Two payers,General,100.01,EUR,20.01,13.33,-33.34',
    '5/13/24,Cleo paid Ann,Payment,15.00,EUR,-15.00,0.00,15.00',
    '2024-05-14,Total balance, , ,EUR,11.68,10.00,-21.68',
  );
  expect(statuses).toEqual(['pending', 'finished']);
  // Ann: 667 + 2001 - 1500 = 1168. Noor: 1333 - 333 = 1000. Cleo: 1500 - 334 - 3334 = -2168. These
  // equal the Total balance row, which is not imported as a transaction.
  expect(balances).toEqual({ Ann: 1168, Noor: 1000, Cleo: -2168 });
  // The row with two payers becomes two expenses, 8668 and 1333, which add up to its cost of
  // 10001.
  expect(server.expenses.where().map((one) => [one.payed_on, one.amount.fractional])).toEqual([
    ['2024-05-01', 1000],
    ['2024-05-02', 8668],
    ['2024-05-02', 1333],
  ]);
  expect(server.listPayments.where()).toMatchObject([{ payed_on: '2024-05-13' }]);
});

test("a row in another currency is converted to the list's", async () => {
  const { balances } = await importRows('2024-05-01,Ramen,General,3260,JPY,1630,-1630,0');
  // The 1630 yen that one owes the other comes out as 1000 in the list's currency.
  expect(balances).toEqual({ Ann: 1000, Noor: -1000, Cleo: 0 });
});

test.each([
  ['is cut off', '2024-05-02,Taxi,General,9.00,EUR,6.00,-3.00,-'],
  ['does not add up', '2024-05-02,Taxi,General,9.00,EUR,6.00,-3.00'],
  ['has an unknown currency', '2024-05-02,Taxi,General,9.00,???,6.00,-3.00,-3.00'],
])('nothing is imported if a row %s', async (_, row) => {
  // The valid row comes first, to show that it isn't kept when a later one fails.
  const { server, statuses } = await importRows('2024-05-01,Tea,General,2,EUR,1,-1,0', row);
  expect(statuses).toEqual(['pending', 'error']);
  // Neither the tea nor the members Ann and Cleo were added.
  expect([server.members.size, server.expenses.size]).toEqual([1, 0]);
});
