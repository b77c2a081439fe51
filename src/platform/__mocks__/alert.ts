import type { PlatformAlert, ShowPlatformAlert } from '../alert.web';

export const showPlatformAlert = jest.fn<void, Parameters<ShowPlatformAlert>>();

/** The alert that was shown last. */
export const lastAlert = () => showPlatformAlert.mock.lastCall?.[0] as PlatformAlert;

/** Presses a button of the alert that was shown last. */
export function pressAlertButton(text: string) {
  const button = lastAlert().buttons.find((candidate) => candidate.text === text);
  if (!button) throw new Error(`The alert "${lastAlert().title}" has no button "${text}".`);
  button.onPress?.();
}
