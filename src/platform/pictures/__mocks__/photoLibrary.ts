export const addToPhotoLibrary = jest.fn(async () => {});
