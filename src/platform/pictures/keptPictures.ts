import { Directory, File, Paths } from 'expo-file-system';
import { uuid } from '../device/random';
import type { KeptPictures } from './keptPictures.web';

const FOLDER = 'keptPictures';

const nameOfCopy = (path: string) => path.split(`/${FOLDER}/`)[1];

/** Finds a copy by its name, because iOS changes the path of the app's folders on every update. */
export function findPicture(path: string) {
  const name = nameOfCopy(path);
  return name ? new File(Paths.document, FOLDER, name) : new File(path.replace(/^\//, 'file:///'));
}

export const keptPictures: KeptPictures = {
  async keep(path) {
    const folder = new Directory(Paths.document, FOLDER);
    folder.create({ idempotent: true });
    const picture = findPicture(path);
    const copy = new File(folder, uuid() + picture.extension);
    await picture.copy(copy);
    return copy.uri;
  },

  exists: (path) => findPicture(path).exists,

  remove(path) {
    const copy = findPicture(path);
    if (nameOfCopy(path) && copy.exists) copy.delete();
  },
};
