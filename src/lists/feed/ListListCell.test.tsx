import { act, render, screen } from '@testing-library/react-native';
import { withStore } from '@/testing/withStore';
import { ListListCell } from './ListListCell';

test('"Just now" changes to the date after two minutes', () => {
  jest.useFakeTimers({ now: new Date(2024, 4, 3, 12) });
  render(
    <ListListCell name="Trip" balance="€0.00" balanceColor="primary" time={Date.now()} />,
    withStore(),
  );
  expect(screen.getByText('Just now')).toBeVisible();
  act(() => jest.advanceTimersByTime(120_000));
  expect(screen.getByText('3 May')).toBeVisible();
});
