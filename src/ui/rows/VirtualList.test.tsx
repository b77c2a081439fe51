/*
 * Checks with a `null` item that a throwing row disappears without taking its neighbours along,
 * and that it recovers.
 */
import { render, screen } from '@testing-library/react-native';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { Text } from '../Text';
import { VirtualList } from './VirtualList';

/**
 * The cast lets `null` past the types, so that `item.trim()` throws a TypeError.
 */
const Names = ({ names }: { names: (string | null)[] }) => (
  <VirtualList data={names as string[]} renderItem={({ item }) => <Text>{item.trim()}</Text>} />
);

test('a row that throws is left out and reported, and is drawn again with its next item', () => {
  // React logs every error that a boundary catches.
  jest.spyOn(console, 'error').mockImplementation();
  const reports = watchCrashReports();
  const shown = () => screen.getAllByText(/./).map(({ children }) => children[0]);

  render(<Names names={['Ana', null, 'Cas']} />);
  expect(shown()).toEqual(['Ana', 'Cas']);
  expect(reports()).toEqual([expect.any(TypeError)]);

  // The rerender gives the row new children, which clears the boundary's failure.
  screen.rerender(<Names names={['Ana', 'Ben', 'Cas']} />);
  expect(shown()).toEqual(['Ana', 'Ben', 'Cas']);
});
