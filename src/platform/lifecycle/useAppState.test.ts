import { renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { moveTo } from '@/testing/timeZone';
import { useAppState } from './useAppState';

test('after each flight, listeners get the local time of the place', () => {
  // Like Hermes on an iPhone, which asks for the time zone only with a date that it hasn't met.
  const now = new Date('2024-06-05T12:00:00Z');
  const askPhone = Date.prototype.getTimezoneOffset.bind(now);
  const met = new Set<number>();
  let offset: number;
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    if (!met.has(this.getTime())) offset = askPhone();
    met.add(this.getTime());
    return offset;
  });

  const offsets = [now.getTimezoneOffset()];
  renderHook(() => useAppState(() => offsets.push(now.getTimezoneOffset())));
  for (const place of ['Europe/Amsterdam', 'Asia/Tokyo']) {
    moveTo(place);
    jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('active');
  }
  expect(offsets).toEqual([240, -120, -540]);
});
