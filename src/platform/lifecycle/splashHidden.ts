let onHidden: () => void;

/** Resolves when the first screen is visible. */
export const splashHidden = new Promise<void>((resolve) => {
  onHidden = resolve;
});

export const tellSplashHidden = () => onHidden();
