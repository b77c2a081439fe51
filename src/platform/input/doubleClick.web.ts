const buttonOf = (event: Event) =>
  event.target instanceof Element ? event.target.closest('a, button, [role]') : null;

let clicked: Element | null = null;

// The second click may reach what the first one has put in the place of the button, such as a row
// of the list that it opened. It was not meant for that.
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
