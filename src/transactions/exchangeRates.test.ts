import { startApp } from '@/testing/startApp';
import { getExchangeRateThunk } from './exchangeRates';

const HOUR = 60 * 60 * 1000;

test('rates are fetched at most once an hour, also after a 304', async () => {
  const { server, store } = await startApp();
  const start = Date.now();
  for (const [time, asked] of [
    [start, 1],
    [start + HOUR, 1],
    [start + HOUR + 1000, 2],
    [start + HOUR + 2000, 2],
    // The clock was ahead, and is set right.
    [start, 3],
  ] as const) {
    jest.spyOn(Date, 'now').mockReturnValue(time);
    expect(await store.dispatch(getExchangeRateThunk('USD', 'EUR'))).toBeCloseTo(1 / 1.09);
    expect(server.requests).toHaveLength(asked);
  }
});

test.each([2.112, 2.5e-7])('the server may send the rate %d as a number', async (rate) => {
  const { server, store } = await startApp();
  const data = [
    { exchange_rate: { currency: 'USD', rate: '1' } },
    { exchange_rate: { currency: 'EUR', rate } },
  ];
  server.faults.push({ path: '/api/exchange_rates', status: 200, body: { data } });
  expect(await store.dispatch(getExchangeRateThunk('USD', 'EUR'))).toBe(rate);
});

test.each([
  ['is missing', undefined],
  ['is worth nothing', '0'],
])('there is no rate when a currency %s', async (_, rate) => {
  const { server, store } = await startApp();
  const rates = { EUR: '1', ...(rate && { USD: rate }) };
  const data = Object.entries(rates).map(([currency, value]) => ({
    exchange_rate: { currency, rate: value },
  }));
  server.faults.push({ path: '/api/exchange_rates', status: 200, body: { data } });
  expect(await store.dispatch(getExchangeRateThunk('USD', 'EUR'))).toBe(-1);
  expect(await store.dispatch(getExchangeRateThunk('EUR', 'USD'))).toBe(-1);
});
