const ROLES = ['checkbox', 'option', 'radio', 'switch', 'tab'];

// react-native-web handles the space key for buttons, but not for these roles.
document.addEventListener('keydown', (event) => {
  const { target } = event;
  if (event.key !== ' ' || !(target instanceof HTMLDivElement)) return;
  if (!ROLES.includes(target.getAttribute('role') ?? '')) return;
  event.preventDefault();
  target.click();
});
