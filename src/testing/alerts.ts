import { showPlatformAlert } from '@/platform/views/alert';

/** The alert that the app showed last. */
export function lastAlert() {
  const call = jest.mocked(showPlatformAlert).mock.lastCall;
  if (!call) throw new Error('The app has shown no alert.');
  return call[0];
}

export function pressAlertButton(text: string) {
  const button = lastAlert().buttons.find((candidate) => candidate.text === text);
  if (!button) throw new Error(`The alert "${lastAlert().title}" has no button "${text}".`);
  button.onPress?.();
}
