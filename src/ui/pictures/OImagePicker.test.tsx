import { act, fireEvent, render, screen } from '@testing-library/react-native';
import {
  hasPermission,
  openPermissionSettings,
  requestPermission,
} from '@/platform/device/permissions';
import { choosePhoto, takePhoto } from '@/platform/pictures/imagePicker';
import { saveAsJpeg } from '@/platform/pictures/jpeg';
import { addToPhotoLibrary } from '@/platform/pictures/photoLibrary';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { withStore } from '@/testing/withStore';
import { OImagePicker } from './OImagePicker';

const setImage = jest.fn();
const photo = { uri: 'file:///photo.heic', width: 3000, height: 4000, name: 'photo.heic' };
const saved = { path: 'file:///photo.jpg', mime: 'image/jpeg', filename: 'photo.heic' };

beforeEach(() => {
  jest.mocked(hasPermission).mockResolvedValue(false);
  jest.mocked(takePhoto).mockResolvedValue(photo);
  jest.mocked(choosePhoto).mockResolvedValue(photo);
  jest.mocked(saveAsJpeg).mockResolvedValue(saved.path);
});

/** Simulates the user granting these permissions and denying all others. */
const allow = (...permissions: string[]) =>
  jest.mocked(requestPermission).mockImplementation(async (name) => permissions.includes(name));

function open(image?: { path: string }) {
  render(<OImagePicker image={image} setImage={setImage} />, withStore());
  fireEvent.press(screen.getByLabelText('Edit Picture'));
}

async function press(text: string) {
  const button = await screen.findByText(text);
  await act(async () => fireEvent.press(button));
}

test('a picture from the library is cropped', async () => {
  allow('photo_library');
  open();
  await press('Choose from library');
  await press('Done');
  expect(setImage).toHaveBeenCalledWith(saved);
  expect(screen.queryByText('Done')).toBeNull();
  expect(addToPhotoLibrary).not.toHaveBeenCalled();
});

test.each([
  ['is added to the library', ['camera', 'photo_library_add_only'], 1],
  ['is not added to the library without the permission', ['camera'], 0],
])('a photo that was taken %s', async (_, permissions, copies) => {
  allow(...permissions);
  jest.mocked(addToPhotoLibrary).mockRejectedValue(new Error('no room'));
  open();
  await press('Take photo');
  jest.mocked(hasPermission).mockImplementation(async (name) => permissions.includes(name));
  await press('Done');
  expect(setImage).toHaveBeenCalledWith(saved);
  expect(addToPhotoLibrary).toHaveBeenCalledTimes(copies);
});

test.each([
  ['Take photo', takePhoto, /^Camera permission/],
  ['Choose from library', choosePhoto, /^Photo library permission/],
])(
  '"%s" offers to open the settings when the permission is denied',
  async (choice, pick, message) => {
    allow('photo_library_add_only');
    open();
    await press(choice);
    expect(lastAlert().message).toMatch(message);
    pressAlertButton('Take me to settings');
    expect(openPermissionSettings).toHaveBeenCalled();
    expect(pick).not.toHaveBeenCalled();
  },
);

test.each([
  ['the user cancels the picker', () => jest.mocked(choosePhoto).mockResolvedValue(undefined)],
  ['the picker fails', () => jest.mocked(choosePhoto).mockRejectedValue(new Error('no file'))],
  [
    'the picked file is broken',
    () => jest.mocked(choosePhoto).mockResolvedValue({ ...photo, width: 0 }),
  ],
])('the cropper does not open when %s', async (_, prepare) => {
  allow('photo_library');
  prepare();
  open();
  await press('Choose from library');
  expect(choosePhoto).toHaveBeenCalled();
  expect(screen.queryByText('Done')).toBeNull();
});

test('a file that is no picture is named as the problem', async () => {
  allow('photo_library');
  jest.mocked(choosePhoto).mockResolvedValue({ ...photo, width: 0 });
  open();
  await press('Choose from library');
  expect(lastAlert().message).toBe('Something went wrong while uploading the image');
});

test('the picture is unchanged when the new one cannot be saved', async () => {
  allow('photo_library');
  jest.mocked(saveAsJpeg).mockRejectedValue(new Error('disk full'));
  open();
  await press('Choose from library');
  await press('Done');
  expect(screen.queryByText('Done')).toBeNull();
  expect(setImage).not.toHaveBeenCalled();
});

test('"Delete photo" is offered only when there is a picture', async () => {
  open();
  expect(screen.queryByText('Delete photo')).toBeNull();
  screen.unmount();
  open({ path: 'https://example.com/photo.jpg' });
  await press('Delete photo');
  expect(setImage).toHaveBeenCalledWith(undefined);
});
