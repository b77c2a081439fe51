import { type CSSProperties, type ReactNode, useEffect, useRef } from 'react';
import type { ViewStyle } from 'react-native';

export type KeyboardPlaceProps = { title?: string; isShown: boolean; children: ReactNode };

/** Takes the keyboard focus when shown: restores the last focused child, or focuses itself. */
export function KeyboardPlace({ title, isShown, children }: KeyboardPlaceProps) {
  const place = useRef<HTMLElement>(null);
  const last = useRef<HTMLElement>(null);

  useEffect(() => {
    if (!isShown) return;
    const target = last.current?.isConnected ? last.current : place.current;
    target?.focus({ preventScroll: true });
  }, [isShown]);

  return (
    <section
      ref={place}
      aria-label={title || undefined}
      tabIndex={-1}
      onFocus={({ target }) => {
        last.current = target;
      }}
      style={FILL}
    >
      {children}
    </section>
  );
}

/** For a covered view: it keeps its layout and scroll position, but the Tab key skips it. */
export const OUT_OF_REACH = { visibility: 'hidden' } as ViewStyle;

const FILL: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  flex: 1,
  minHeight: 0,
  outline: 'none',
};
