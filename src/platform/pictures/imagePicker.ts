import {
  CameraType,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
} from 'expo-image-picker';
import { Platform } from 'react-native';
import type { PermissionName } from '../device/permissions.web';

/** An unprocessed picture of any format and size. A missing width means that the file is broken. */
export type Picture = { uri: string; width: number; height: number; name?: string };

/** A cropped picture on this device, ready to be uploaded. */
export type PickedImage = { filename?: string; mime: string; path: string };

/** Empty in browsers: the system's camera app takes the photo and has its own permissions. */
export const PHOTO_PERMISSIONS: PermissionName[] =
  Platform.OS === 'web' ? [] : ['camera', 'photo_library_add_only'];

/** Resolves to undefined when the user cancels. */
export async function takePhoto(useFrontCamera: boolean) {
  const taking = launchCameraAsync({ cameraType: useFrontCamera ? CameraType.front : undefined });
  // Phones can report a closed camera as a failed one.
  return pictureOf(await (Platform.OS === 'web' ? taking : taking.catch(() => CANCELLED)));
}

/** Resolves to undefined when the user cancels. */
export const choosePhoto = async () => pictureOf(await launchImageLibraryAsync());

const CANCELLED = { canceled: true, assets: null } as const;

function pictureOf({ assets }: ImagePickerResult): Picture | undefined {
  const asset = assets?.[0];
  return asset && { ...asset, name: asset.fileName ?? undefined };
}
