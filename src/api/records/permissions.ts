import { boolean, orAbsent, record, recordOrEmpty, type TypeOf } from '../shape';

export const permissionFields = {
  create: orAbsent(boolean),
  read: orAbsent(boolean),
  update: orAbsent(boolean),
  delete: orAbsent(boolean),
};

/** What the signed-in user may do with a record. A missing permission means denied. */
export type Permissions = TypeOf<typeof permissionsShape>;
export const permissionsShape = recordOrEmpty(permissionFields);

export type PermissionsContainer = TypeOf<typeof permissionsContainerShape>;
export const permissionsContainerShape = record({ permissions: permissionsShape });
