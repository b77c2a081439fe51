/*
 * Drives the boundary through a crash, a retry that crashes again and a retry that succeeds,
 * checking the collected reports and the recovered text.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { crashReports } from '@/platform/services/crashReports';
import { QuicksandRegular } from '@/ui/Text';
import { ErrorBoundary } from './ErrorBoundary';

const Screen = ({ read }: { read: () => string }) => <QuicksandRegular>{read()}</QuicksandRegular>;

test('a render error is reported, and "Try again" renders again', () => {
  // React logs every error that a boundary catches.
  jest.spyOn(console, 'error').mockImplementation();
  const error = new Error('broken');
  const read = jest.fn((): string => {
    throw error;
  });
  render(
    <ErrorBoundary>
      <Screen read={read} />
    </ErrorBoundary>,
  );
  fireEvent.press(screen.getByText('Try again'));
  // Each catch leaves two entries, first the one without a label, then the labelled one. The pair
  // is expected twice because the first retry throws again.
  const reports = [
    expect.objectContaining({ error, label: undefined }),
    expect.objectContaining({ error, label: 'error-boundary' }),
  ];
  expect(crashReports).toEqual([...reports, ...reports]);

  read.mockReturnValue('Lists');
  fireEvent.press(screen.getByText('Try again'));
  expect(screen.getByText('Lists')).toBeVisible();
});
