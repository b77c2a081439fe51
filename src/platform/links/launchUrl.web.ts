/** The link that opened the app. */
export type GetLaunchUrl = () => Promise<string | null>;
/** Draws the app again after a crash, from its first screen: the link may have caused it. */
export type StartAgain = (draw: () => void) => void;

export const getLaunchUrl: GetLaunchUrl = async () => window.location.href;

export const startAgain: StartAgain = (draw) => {
  window.history.replaceState(null, '', '/');
  // A newer version on the server has taken the place of code that was still to be loaded.
  if (navigator.onLine) window.location.reload();
  else draw();
};
