import { imageFilename } from './image';

test.each([
  ['photo.jpeg', 'image/png', 'photo.png'],
  ['my.photo.jpg', 'image/png', 'my.png'],
  ['photo', 'image/png', 'photo'],
  ['', 'IMAGE/jpeg', 'avatar.jpeg'],
])('the file "%s" of the type %s is sent as %s', (fileName, mimeType, expected) => {
  expect(imageFilename(fileName, mimeType, 'avatar')).toBe(expected);
});
