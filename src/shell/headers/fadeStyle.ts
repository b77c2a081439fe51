/** For buttons that fade: invisible ones can't be pressed, nor focused in a browser. */
export function fadeStyle(opacity: number) {
  'worklet';
  const isHidden = opacity === 0;
  return {
    opacity,
    pointerEvents: isHidden ? 'none' : 'auto',
    visibility: isHidden ? 'hidden' : 'inherit',
  } as const;
}
