import { boolean, orAbsent, record, recordOrEmpty } from '../shape';

export const permissionFields = {
  create: orAbsent(boolean),
  read: orAbsent(boolean),
  update: orAbsent(boolean),
  delete: orAbsent(boolean),
};

/** What the signed-in user may do with a record. A missing permission means denied. */
export const permissionsShape = recordOrEmpty(permissionFields);

export const permissionsContainerShape = record({ permissions: permissionsShape });
