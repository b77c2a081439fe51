import { CorruptedCsvError, DuplicatedNamesCsvError, InvalidCsvError, parse } from './parse';

const header = (names = 'Ann,Bob') => `Date,Description,Category,Cost,Currency,${names}`;
const row = (date = '2023-04-01', currency = 'EUR') => `${date},Lunch,Food,10,${currency},5,-5`;
const inCurrencies = (...codes: string[]) => codes.map((code) => row('', code));
const file = (...lines: string[]) => lines.join('\n');

test.each([
  ['a byte order mark', `\uFEFF${file(header(), row())}`],
  ['Windows line ends', `${header()}\r\n\r\n${row()}\r\n`],
  ['Windows line ends converted twice', `${header('"Ann","Bob"')}\r\r\n${row()}\r\r\n`],
  ['Windows line ends after quoted names', `${header('"Ann","Bob"')}\r\n${row()}\r`],
  ['blank and short lines', file('Note: a, b, c, d, e', header(), '', row(), '2023-04-02,Din')],
  ['an empty person column', file(header('Ann,,Bob'), row())],
  [
    'every date format',
    file(header(), ...['01-04-2023', '4/13/23', '13/4/23', ''].map((d) => row(d))),
  ],
  ['grouped thousands', file(header(), '2023-04-01,Car,Fun,"1,500.00",EUR,"1,500","-1,500"')],
  ['3499 rows', file(header(), ...Array(3498).fill(row()))],
])('a file with %s is read', (_, text) => {
  expect(parse(text)).toEqual({ members: ['Ann', 'Bob'], currency: 'EUR', currencies: ['EUR'] });
});

test('names may differ only in case, and may contain commas', () => {
  const { members } = parse(file(header('Ann,ann,"Bob, Jr."'), row()));
  expect(members).toEqual(['Ann', 'ann', 'Bob, Jr.']);
});

test.each([
  [
    ['USD', 'EUR', 'EUR', 'kr', 'kr', 'kr', ''],
    ['EUR', 'USD'],
  ],
  [
    ['USD', 'EUR', 'EUR', 'USD'],
    ['USD', 'EUR'],
  ],
])('the currencies %j are ordered as %j', (codes, currencies) => {
  const result = parse(file(header(), ...inCurrencies(...codes)));
  expect(result).toMatchObject({ currency: currencies[0], currencies });
});

test.each([
  ['is empty', '', InvalidCsvError],
  ['has only short lines', file('a,b,c,d,e', '1,2,3,4,5'), InvalidCsvError],
  ['is cut off inside quotes', file(header(), row(), '2023-04-02,"a, b, c, d, e'), InvalidCsvError],
  [
    'has no person column',
    file('Date,"Text, long",Category,Cost,Currency', row()),
    CorruptedCsvError,
  ],
  ['has only a header', header(), CorruptedCsvError],
  ['has a record of too few fields', file(header(), row(), ',"a,b,c,d,e"'), CorruptedCsvError],
  ['has a month name', file(header(), row('1 April 2023')), CorruptedCsvError],
  ['has a day that does not exist', file(header(), row('2023-02-30')), CorruptedCsvError],
  [
    'has a currency of four letters',
    file(header(), ...inCurrencies('EUR', 'EURO')),
    CorruptedCsvError,
  ],
  [
    'has a cost with a decimal comma',
    file(header(), ',Car,Fun,"30,00",EUR,15,-15'),
    CorruptedCsvError,
  ],
  [
    'has a share with a decimal comma',
    file(header(), ',Car,Fun,5,EUR,"2,5","-2,5"'),
    CorruptedCsvError,
  ],
  [
    'has decimal commas without quotes',
    file(header(), ',Car,Fun,5,EUR,2,50,-2,50'),
    CorruptedCsvError,
  ],
  ['has no currency and a name twice', file(header('Ann,Ann'), row('', 'kr')), CorruptedCsvError],
  ['has a name twice', file(header('Ann,Bob,Ann'), row()), DuplicatedNamesCsvError],
  ['has 3500 rows, all damaged', file(header(), ...Array(3499).fill(row('?'))), '3500 records'],
])('a file that %s is refused', (_, text, error) => {
  expect(() => parse(text)).toThrow(error);
});

test('a file full of line ends is refused at once', () => {
  const start = performance.now();
  expect(() => parse('\r'.repeat(150_000))).toThrow(InvalidCsvError);
  expect(performance.now() - start).toBeLessThan(1000);
});
