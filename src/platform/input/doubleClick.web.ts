import { wouldLoseText } from './textInputs.web';

/** Props for the button that goes back. A double-click on it goes back twice. */
export type BackButtonProps = { dataSet?: { goesBack: boolean } };
export const backButtonProps: BackButtonProps = { dataSet: { goesBack: true } };

const buttonOf = (event: Event) =>
  event.target instanceof Element ? event.target.closest('a, button, [role]') : null;

const goesBack = (button: Element | null) => button?.matches('[data-goes-back]') === true;

const TOGGLES = '[aria-expanded], [role=checkbox], [role=switch]';

let clicked: Element | null = null;
let last = { x: 0, y: 0, touchTime: Number.NaN };
/**
 * When a finger last touched the screen, or NaN if a mouse was pressed since. A click doesn't reset it: on a
 * busy phone, both touches of a double tap come before the first click.
 */
let touchTime = Number.NaN;

document.addEventListener(
  'pointerdown',
  ({ pointerType, timeStamp }) => (touchTime = pointerType === 'mouse' ? Number.NaN : timeStamp),
  { capture: true, passive: true },
);

// Drops the second click of a double-click if it hits a different element, such as a row of the
// list that the first click opened, or if it would undo the first, as on a checkbox, which can have
// moved under the second. Two clicks on "Back" are meant, unless a form would be left.
document.addEventListener(
  'click',
  (event) => {
    // It comes from a key, a screen reader or the page itself, such as when it opens the file picker.
    if (event.detail === 0) return;
    const button = buttonOf(event);
    const click = { x: event.clientX, y: event.clientY, touchTime };
    // `detail` counts quick clicks. But Safari on iPhones gives every tap a 1, and Chrome on Android
    // counts on for a tap on the next row.
    const isQuick = event.detail > 1 || touchTime - last.touchTime < 300;
    const isNear = Math.hypot(click.x - last.x, click.y - last.y) < 20;
    const isBackAgain = goesBack(clicked) && goesBack(button) && !wouldLoseText();
    const isMeant = button === clicked ? !button?.matches(TOGGLES) : !isNear || isBackAgain;
    last = click;
    if (!isQuick || isMeant) {
      clicked = button;
    } else {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  },
  true,
);
