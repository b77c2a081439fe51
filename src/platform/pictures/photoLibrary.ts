import { Asset } from 'expo-media-library';
import type { AddToPhotoLibrary } from './photoLibrary.web';

export const addToPhotoLibrary: AddToPhotoLibrary = async (path) => {
  await Asset.create(path);
};
