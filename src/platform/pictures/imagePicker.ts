import {
  CameraType,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
} from 'expo-image-picker';
import { Platform } from 'react-native';
import type { PermissionName } from '../device/permissions.web';

/** As the camera made it: of any format and size. Without a width it is broken. */
export type Picture = { uri: string; width: number; height: number; name?: string };

/** A cropped picture on this device, ready to be uploaded. */
export type PickedImage = { filename?: string; mime: string; path: string };

/** Browsers leave photos to an app of the system, which has the permissions that it needs. */
export const PHOTO_PERMISSIONS: PermissionName[] =
  Platform.OS === 'web' ? [] : ['camera', 'photo_library_add_only'];

/** Gives nothing when the user changed their mind. */
export const takePhoto = async (useFrontCamera: boolean) =>
  pictureOf(await launchCameraAsync({ cameraType: useFrontCamera ? CameraType.front : undefined }));

/** Gives nothing when the user changed their mind. */
export const choosePhoto = async () => pictureOf(await launchImageLibraryAsync());

function pictureOf({ assets }: ImagePickerResult): Picture | undefined {
  const asset = assets?.[0];
  return asset && { ...asset, name: asset.fileName ?? undefined };
}
