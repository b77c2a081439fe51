/** What the signed-in user may do with a record. A missing permission means denied. */
export type Permissions = {
  create?: boolean;
  read?: boolean;
  update?: boolean;
  delete?: boolean;
};

export type PermissionsContainer = { permissions: Permissions };
