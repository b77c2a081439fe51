import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { SaveAsJpeg } from './jpeg.web';

export const saveAsJpeg: SaveAsJpeg = async (uri, { x, y, width, height }, size) => {
  const picture = await ImageManipulator.manipulate(uri)
    .crop({ originX: x, originY: y, width, height })
    .resize(size)
    .renderAsync();
  return (await picture.saveAsync({ format: SaveFormat.JPEG, compress: 0.85 })).uri;
};
