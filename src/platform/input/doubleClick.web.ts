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
/** When a finger touched the screen for the next click. A mouse or a keyboard leaves it NaN. */
let touchTime = Number.NaN;

document.addEventListener('touchstart', (event) => (touchTime = event.timeStamp), {
  capture: true,
  passive: true,
});

// Drops the second click of a double-click if it hits a different element, such as a row of the
// list that the first click opened, or if it would undo the first, as on a checkbox. Two clicks on
// "Back" are meant, unless a form would be left.
document.addEventListener(
  'click',
  (event) => {
    const button = buttonOf(event);
    const click = { x: event.clientX, y: event.clientY, touchTime };
    // `detail` counts quick clicks. But Safari on iPhones gives every tap a 1, and Chrome on Android
    // counts on for a tap on the next row.
    const isQuick = event.detail > 1 || touchTime - last.touchTime < 300;
    const isSecond = isQuick && Math.hypot(click.x - last.x, click.y - last.y) < 20;
    const isBackAgain = goesBack(clicked) && goesBack(button) && !wouldLoseText();
    last = click;
    touchTime = Number.NaN;
    if (!isSecond || isBackAgain) {
      clicked = button;
    } else if (button !== clicked || button?.matches(TOGGLES)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  },
  true,
);
