type Area = { x: number; y: number; width: number; height: number };

/** Saves an area of a picture, scaled to a size, and gives the address of the new file. */
export type SaveAsJpeg = (
  uri: string,
  area: Area,
  size: { width: number; height: number },
) => Promise<string>;

// The address holds the picture itself, so that it outlives the page in the stored queue.
export const saveAsJpeg: SaveAsJpeg = async (uri, { x, y, width, height }, size) => {
  const image = new Image();
  image.src = uri;
  await image.decode();

  const canvas = document.createElement('canvas');
  Object.assign(canvas, size);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser has no room for another picture.');
  // What is transparent would turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, size.width, size.height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, x, y, width, height, 0, 0, size.width, size.height);
  return canvas.toDataURL('image/jpeg', 0.85);
};
