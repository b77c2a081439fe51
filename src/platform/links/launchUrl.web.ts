/** The deep link that opened the app. */
export type GetLaunchUrl = () => Promise<string | null>;
/** Re-renders the app after a crash, from its first screen: the deep link may be the cause. */
export type StartAgain = (draw: () => void) => void;

export const getLaunchUrl: GetLaunchUrl = async () => window.location.href;

export const startAgain: StartAgain = (draw) => {
  window.history.replaceState(null, '', '/');
  // Reload if online: a new deployment may have replaced lazy chunks that were not loaded yet.
  if (navigator.onLine) window.location.reload();
  else draw();
};
