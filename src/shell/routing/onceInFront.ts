type Screen = {
  isFocused: () => boolean;
  addListener: (event: 'focus', listener: () => void) => () => void;
};

/** Leaves a screen now, or at the return to it if a message or a link has opened another above it. */
export function onceInFront(screen: Screen, leave: () => void) {
  if (screen.isFocused()) return leave();
  const stop = screen.addListener('focus', () => {
    stop();
    leave();
  });
}
