// A plain mouse has no sideways wheel, and strips such as the filter chips have no scroll bar.
function scrollSideways(event: WheelEvent) {
  // With the control key the wheel zooms.
  if (event.deltaX !== 0 || event.ctrlKey) return;
  const strip = event.composedPath().find(scrollsOnlySideways);
  if (!strip) return;
  const isMirrored = getComputedStyle(strip).direction === 'rtl';
  strip.scrollBy({ left: isMirrored ? -event.deltaY : event.deltaY });
}

function scrollsOnlySideways(target: EventTarget): target is HTMLElement {
  if (!(target instanceof HTMLElement) || target.scrollWidth <= target.clientWidth) return false;
  const { overflowX, overflowY } = getComputedStyle(target);
  return overflowX === 'auto' && overflowY === 'hidden';
}

document.addEventListener('wheel', scrollSideways, { passive: true });
