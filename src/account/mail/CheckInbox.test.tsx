import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { CheckInbox } from './CheckInbox';

jest.useFakeTimers();

const RESEND = 'Send it again?';
const RESENT = 'The mail has already been send';

function askForMail() {
  fireEvent.press(screen.getByRole('link', { name: "Didn't receive an email?" }));
  return lastAlert().title;
}

test('the email can be resent every five minutes, or at once after a failure', async () => {
  const onResend = jest.fn(async () => true).mockResolvedValueOnce(false);
  render(
    <CheckInbox
      email="noor@example.com"
      description=""
      question={{ title: RESEND }}
      onResend={onResend}
    />,
  );
  for (const _ of ['fails', 'succeeds']) {
    expect(askForMail()).toBe(RESEND);
    act(() => pressAlertButton('OK, send'));
    expect(askForMail()).toBe(RESENT);
    await act(async () => undefined);
  }
  act(() => jest.advanceTimersByTime(299_999));
  expect(askForMail()).toBe(RESENT);
  await act(async () => pressAlertButton('OK'));
  expect(onResend).toHaveBeenCalledTimes(2);

  act(() => jest.advanceTimersByTime(1));
  expect(askForMail()).toBe(RESEND);
});
