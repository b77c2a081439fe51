import { makeExpense } from '@server/store/records';
import { render, screen } from '@testing-library/react-native';
import { withStore } from '@/testing/withStore';
import { ListItemListCell } from './ListItemListCell';

test.each([
  ['active', false],
  ['deleted', true],
] as const)('screen readers learn from its row whether an expense is %s', (status, isDeleted) => {
  const container = { expense: makeExpense({ name: 'Dinner', status }), permissions: {} };
  render(
    <ListItemListCell container={container} hasBorderBottomRadii onPress={jest.fn()} />,
    withStore(),
  );
  expect(screen.getByRole('button', { name: /Dinner/ })).toBeVisible();
  expect(screen.queryByRole('button', { name: /Deleted/ }) !== null).toBe(isDeleted);
});
