function scrollsOnlySideways(target: EventTarget): target is HTMLElement {
  if (!(target instanceof HTMLElement) || target.scrollWidth <= target.clientWidth) return false;
  const { overflowX, overflowY } = getComputedStyle(target);
  return overflowX === 'auto' && overflowY === 'hidden';
}

function scrollsDown(target: EventTarget): target is HTMLElement {
  if (!(target instanceof HTMLElement) || target.scrollHeight <= target.clientHeight) return false;
  const { overflowY, visibility } = getComputedStyle(target);
  return overflowY === 'auto' && visibility === 'visible';
}

/**
 * The scroll view of the dialog or screen in front. Undefined if the event comes from within a scroll
 * view, because the browser scrolls that one itself.
 */
function viewToScroll(event: Event) {
  if (event.composedPath().some(scrollsDown)) return undefined;
  const front = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document;
  return [...front.querySelectorAll('div')].find(
    (view) => scrollsDown(view) && !view.closest('[inert]'),
  );
}

// A list would otherwise scroll only while the pointer is on its rows, not on a header or beside the
// app's column.
function scrollByWheel(event: WheelEvent) {
  // With the control key the wheel zooms.
  if (event.ctrlKey) return;
  const strip = event.composedPath().find(scrollsOnlySideways);
  if (!strip) {
    viewToScroll(event)?.scrollBy({ top: event.deltaY });
  } else if (event.deltaX === 0) {
    // A plain mouse has no sideways wheel, and strips such as the filter chips have no scroll bar.
    const isMirrored = getComputedStyle(strip).direction === 'rtl';
    strip.scrollBy({ left: isMirrored ? -event.deltaY : event.deltaY });
  }
}

document.addEventListener('wheel', scrollByWheel, { passive: true });

const DISTANCES: Record<string, (view: HTMLElement) => number> = {
  PageDown: ({ clientHeight }) => clientHeight * 0.9,
  PageUp: ({ clientHeight }) => clientHeight * -0.9,
  End: ({ scrollHeight }) => scrollHeight,
  Home: ({ scrollHeight }) => -scrollHeight,
};

function scrollByKey(event: KeyboardEvent) {
  const { key, target, altKey, ctrlKey, metaKey } = event;
  const distanceIn = DISTANCES[key];
  // In a field these keys move the caret.
  const isTaken = altKey || ctrlKey || metaKey || (target as Element).matches('input, textarea');
  const view = distanceIn && !isTaken && viewToScroll(event);
  if (!view) return;
  event.preventDefault();
  view.scrollBy({ top: distanceIn(view) });
}

document.addEventListener('keydown', scrollByKey);
