import { wouldLoseText } from './textInputs.web';

/** Props for the button that goes back. A double-click on it goes back twice. */
export type BackButtonProps = { dataSet?: { goesBack: boolean } };
export const backButtonProps: BackButtonProps = { dataSet: { goesBack: true } };

const buttonOf = (event: Event) =>
  event.target instanceof Element ? event.target.closest('a, button, [role]') : null;

const goesBack = (button: Element | null) => button?.matches('[data-goes-back]') === true;

let clicked: Element | null = null;

// Drops the second click of a double-click if it hits a different element, such as a row of the
// list that the first click opened, or if it would fold up what the first has unfolded. Two clicks on
// "Back" are meant, unless a form would be left.
document.addEventListener(
  'click',
  (event) => {
    const button = buttonOf(event);
    const isBackAgain = goesBack(clicked) && goesBack(button) && !wouldLoseText();
    if (event.detail <= 1 || isBackAgain) {
      clicked = button;
    } else if (button !== clicked || button?.matches('[aria-expanded]')) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  },
  true,
);
