import { hasNumberPad } from './numberPad.web';
import { FIELD, showFocusedField } from './textInputs.web';

// Browsers that know the viewport tag's `interactive-widget` make the page smaller for a phone's
// keyboard. Safari 26 and older lay the keyboard over the page, and move the page up to show the field.
// There the app takes the height that is left, and the page returns to its place.

const visible = window.visualViewport;

// On a phone that is held sideways less is left: too little for the header, the field and the bar above
// the keyboard. So the page stays where the browser has moved it.
const LOWEST_APP = 240;

function fitApp() {
  if (!visible) return;
  const { clientHeight, style } = document.documentElement;
  // Zooming in makes the visible part smaller, too.
  const height = Math.round(visible.height * visible.scale);
  // Safari can still report the smaller height after the keyboard has gone.
  const isTyping = document.activeElement?.matches(`${FIELD}, iframe`);
  const hasRoom = !isTyping || height >= LOWEST_APP;
  const isCovered = isTyping && hasRoom && height < clientHeight - 1;
  style.setProperty('--app-height', isCovered ? `${height}px` : '');

  const isZoomedIn = visible.scale > 1.01;
  if (hasRoom && !isZoomedIn) scrollTo(0, 0);
}

for (const type of ['resize', 'scroll']) visible?.addEventListener(type, fitApp);
// After the click that moves the focus, or its button would move away from under the finger.
for (const type of ['focusin', 'focusout']) {
  document.addEventListener(type, () => setTimeout(fitApp));
}

const app = document.getElementById('root');
if (app && hasNumberPad()) {
  new ResizeObserver(showFocusedField).observe(app);
  // Safari itself shows only the caret, and the bar can cover the rest of the field.
  document.addEventListener('focusin', () => setTimeout(showFocusedField));
}
