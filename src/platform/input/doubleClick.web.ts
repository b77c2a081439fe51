import { wouldLoseText } from './textInputs.web';

/** Props for the button that goes back. A double-click on it goes back twice. */
export type BackButtonProps = { dataSet?: { goesBack: boolean } };
export const backButtonProps: BackButtonProps = { dataSet: { goesBack: true } };

const buttonOf = (event: Event) =>
  event.target instanceof Element ? event.target.closest('a, button, [role]') : null;

const goesBack = (button: Element | null) => button?.matches('[data-goes-back]') === true;

const TOGGLES = '[aria-expanded], [role=checkbox], [role=switch]';

let clicked: Element | null = null;

// Drops the second click of a double-click if it hits a different element, such as a row of the
// list that the first click opened, or if it would undo the first, as on a checkbox. Two clicks on
// "Back" are meant, unless a form would be left.
document.addEventListener(
  'click',
  (event) => {
    const button = buttonOf(event);
    const isBackAgain = goesBack(clicked) && goesBack(button) && !wouldLoseText();
    if (event.detail <= 1 || isBackAgain) {
      clicked = button;
    } else if (button !== clicked || button?.matches(TOGGLES)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  },
  true,
);
