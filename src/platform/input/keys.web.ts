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
