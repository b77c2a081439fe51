/** Removes the splash screen, which covers the app from launch. */
export type HideSplash = () => Promise<void>;

let onHidden: () => void;

/** Resolves when the first screen is visible. */
export const splashHidden = new Promise<void>((resolve) => {
  onHidden = resolve;
});

export const hideSplash: HideSplash = async () => {
  document.getElementById('splash')?.remove();
  onHidden();
};
