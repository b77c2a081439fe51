export type AddToPhotoLibrary = (path: string) => Promise<void>;

// A browser has none, and its camera app keeps the photo itself.
export const addToPhotoLibrary: AddToPhotoLibrary = async () => undefined;
