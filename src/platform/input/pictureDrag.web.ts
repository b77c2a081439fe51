// Browsers drag a copy of a picture, which would end the swipe or scroll that begins on it.
document.addEventListener('dragstart', (event) => {
  if (event.target instanceof HTMLImageElement) event.preventDefault();
});
