import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import {
  choosePhoto,
  PHOTO_PERMISSIONS,
  type PickedImage,
  type Picture,
  takePhoto,
} from '@/platform/pictures/imagePicker';
import { addToPhotoLibrary } from '@/platform/pictures/photoLibrary';
import { useActionSheet } from '../dialogs/useActionSheet';
import { useAlert } from '../dialogs/useAlert';
import { Permission, usePermissions } from '../dialogs/usePermissions';
import { PictureCropper } from './PictureCropper';

type ImagePickerOptions = {
  /** Called with the new picture, or with undefined when the user deletes the current one. */
  setImage: (image?: PickedImage) => void;
  /** Whether there is a picture to delete. */
  canDelete: boolean;
  isSquareImageCropper?: boolean;
  useCircularOverlay?: boolean;
  useFrontCamera?: boolean;
};

/** Lets the user take, choose or delete a picture. The caller must render `imagePicker`. */
export function useImagePicker({
  setImage,
  canDelete,
  isSquareImageCropper = false,
  useCircularOverlay = false,
  useFrontCamera = false,
}: ImagePickerOptions) {
  const { t } = useTranslation();
  const { showError } = useAlert();
  const { actionSheet, showActionSheet } = useActionSheet();
  const { checkPermissions, checkAndRequestPermissions, showAlertToSettings } = usePermissions();
  const [picture, setPicture] = useState<Picture & { isNew: boolean }>();

  function giveUp() {
    setPicture(undefined);
    showError(t('errors.image_error.default'));
  }

  async function takePicture() {
    const [hasCamera = true] = await checkAndRequestPermissions(PHOTO_PERMISSIONS);
    if (!hasCamera) return showAlertToSettings(Permission.Camera);
    await crop(takePhoto(useFrontCamera), true);
  }

  async function choosePicture() {
    const [hasLibrary] = await checkAndRequestPermissions([Permission.PhotoLibrary]);
    if (!hasLibrary) return showAlertToSettings(Permission.PhotoLibrary);
    await crop(choosePhoto(), false);
  }

  async function crop(picking: Promise<Picture | undefined>, isNew: boolean) {
    const picked = await picking.catch(giveUp);
    if (picked?.width) setPicture({ ...picked, isNew });
    else if (picked) giveUp();
  }

  async function accept({ name = 'photo.jpg', isNew }: Picture & { isNew: boolean }, path: string) {
    setPicture(undefined);
    setImage({ path, mime: 'image/jpeg', filename: name });
    if (!isNew) return;
    const mayAdd = await checkPermissions([
      Permission.PhotoLibraryAddOnly,
      Permission.PhotoLibrary,
    ]);
    // `setImage` already has the photo, so failing to save a copy to the library is ignored.
    if (mayAdd.includes(true)) await addToPhotoLibrary(path).catch(() => undefined);
  }

  function openImagePicker() {
    Keyboard.dismiss();
    showActionSheet({
      label: t('general.photo'),
      options: [
        { text: t('signed_in.image_picker.take_photo'), onPress: takePicture },
        { text: t('signed_in.image_picker.choose_from_library'), onPress: choosePicture },
        ...(canDelete
          ? [
              {
                text: t('signed_in.image_picker.delete_photo'),
                isDestructive: true,
                onPress: () => setImage(undefined),
              },
            ]
          : []),
      ],
    });
  }

  return {
    openImagePicker,
    imagePicker: (
      <>
        {actionSheet}
        {picture && (
          <PictureCropper
            picture={picture}
            isSquare={isSquareImageCropper}
            hasCircularOverlay={useCircularOverlay}
            onCancel={() => setPicture(undefined)}
            onFailure={giveUp}
            onCrop={(path) => accept(picture, path)}
          />
        )}
      </>
    ),
  };
}
