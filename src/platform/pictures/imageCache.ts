import { Image } from 'expo-image';

/** Forgets the pictures that were loaded before. */
export const imageCache = {
  clearMemory: () => Image.clearMemoryCache(),
  clearDisk: () => Image.clearDiskCache(),
};
