type Area = { x: number; y: number; width: number; height: number };

/** Crops a picture to an area, scales it, saves it as JPEG and returns the new URI. */
export type SaveAsJpeg = (
  uri: string,
  area: Area,
  size: { width: number; height: number },
) => Promise<string>;

// Returns a data URL, which unlike a blob URL is still valid in the stored queue after a reload.
export const saveAsJpeg: SaveAsJpeg = async (uri, { x, y, width, height }, size) => {
  const image = new Image();
  image.src = uri;
  await image.decode();

  const canvas = document.createElement('canvas');
  Object.assign(canvas, size);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser has no room for another picture.');
  // JPEG has no transparency: without a background, transparent pixels would turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, size.width, size.height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, x, y, width, height, 0, 0, size.width, size.height);
  return canvas.toDataURL('image/jpeg', 0.85);
};
