type Screen = {
  isFocused: () => boolean;
  addListener: (event: 'focus', listener: () => void) => () => void;
};

/**
 * Leaves a screen now, or at the return to it if a message or a link has opened another above it. Does
 * nothing if it was closed.
 */
export function onceInFront(screen: Screen, leave: () => void) {
  if (screen.isFocused()) return leave();
  const stop = screen.addListener('focus', () => {
    stop();
    leave();
  });
}

/** Resolves once the screen is in front, and never if it was closed. */
export const untilInFront = (screen: Screen) =>
  new Promise<void>((resolve) => onceInFront(screen, resolve));
