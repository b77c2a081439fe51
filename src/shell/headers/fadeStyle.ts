/** Fades a view. Once invisible, it can't be pressed, nor focused or read aloud in a browser. */
export function fadeStyle(opacity: number) {
  'worklet';
  const isHidden = opacity === 0;
  return {
    opacity,
    pointerEvents: isHidden ? 'none' : 'auto',
    visibility: isHidden ? 'hidden' : 'inherit',
  } as const;
}
