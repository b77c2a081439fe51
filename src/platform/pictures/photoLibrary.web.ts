export type AddToPhotoLibrary = (path: string) => Promise<void>;

// No-op: a browser has no photo library, and the system's camera app saves the photo itself.
export const addToPhotoLibrary: AddToPhotoLibrary = async () => undefined;
