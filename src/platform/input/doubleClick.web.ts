const buttonOf = (event: Event) =>
  event.target instanceof Element ? event.target.closest('a, button, [role]') : null;

let clicked: Element | null = null;

// Drops the second click of a double-click if it hits a different element, such as a row of the
// list that the first click opened.
document.addEventListener(
  'click',
  (event) => {
    if (event.detail <= 1) {
      clicked = buttonOf(event);
    } else if (buttonOf(event) !== clicked) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  },
  true,
);
