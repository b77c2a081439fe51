import path from 'node:path';
import type { PermissionName } from '../../device/permissions.web';
import type { Picture } from '../imagePicker';

const picture: Picture = {
  uri: path.join(__dirname, '../../../assets/img/icon.png'),
  width: 1024,
  height: 1024,
  name: 'icon.png',
};

export const PHOTO_PERMISSIONS: PermissionName[] = ['camera', 'photo_library_add_only'];
export const takePhoto = jest.fn(async (): Promise<Picture | undefined> => picture);
export const choosePhoto = jest.fn(async (): Promise<Picture | undefined> => picture);
