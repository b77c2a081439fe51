const ROLES = ['checkbox', 'option', 'radio', 'switch', 'tab'];

// react-native-web presses buttons with the space key, but none of the other roles.
document.addEventListener('keydown', (event) => {
  const { target } = event;
  if (event.key !== ' ' || !(target instanceof HTMLDivElement)) return;
  if (!ROLES.includes(target.getAttribute('role') ?? '')) return;
  event.preventDefault();
  target.click();
});
