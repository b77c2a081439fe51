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
  ] as const) {
    jest.spyOn(Date, 'now').mockReturnValue(time);
    expect(await store.dispatch(getExchangeRateThunk('USD', 'EUR'))).toBeCloseTo(1 / 1.09);
    expect(server.requests).toHaveLength(asked);
  }
  jest.restoreAllMocks();
});
