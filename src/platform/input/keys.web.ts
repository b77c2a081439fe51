import { stepsOf } from './useArrowKeys.web';

const SPACE_ROLES = ['checkbox', 'option', 'radio', 'switch', 'tab'];

// react-native-web presses buttons by keyboard, but ignores the space key for these roles, and
// leaves Enter on a link to the browser, which follows only an <a>.
function pressByKey(event: KeyboardEvent) {
  const { key, target } = event;
  if (!(target instanceof HTMLDivElement)) return;
  const role = target.getAttribute('role') ?? '';
  const isPress = key === ' ' ? SPACE_ROLES.includes(role) : key === 'Enter' && role === 'link';
  if (!isPress) return;
  event.preventDefault();
  if (!event.repeat) target.click();
}

// In the capture phase, because react-native-web stops Enter from bubbling.
document.addEventListener('keydown', pressByKey, { capture: true });

const CHOICES = '[role=radio]:not([aria-disabled=true]), [role=tab]';

/** Moves the focus within a group of radio buttons or tabs, which react-native-web leaves to us. */
function moveByArrow(event: KeyboardEvent) {
  const steps = stepsOf(event);
  const choice = event.target as HTMLElement;
  const group = choice.closest('[role=radiogroup], [role=tablist]');
  // The calendar moves its focus itself.
  if (!steps || !group || event.defaultPrevented) return;

  const choices = [...group.querySelectorAll<HTMLElement>(CHOICES)];
  const [right, down] = steps;
  const forwards = getComputedStyle(group).direction === 'rtl' ? -right : right;
  const next = choices.includes(choice) && choices[choices.indexOf(choice) + forwards + down];
  if (!next) return;
  event.preventDefault();
  next.focus();
  // In a segmented control only the selected choice is a Tab stop. In a list, where a choice can close
  // the screen, every choice is one, and waits for the space key.
  if (next.tabIndex < 0) next.click();
}

document.addEventListener('keydown', moveByArrow);
