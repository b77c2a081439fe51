/** What the signed-in user may do with a record; an absent permission is a refusal. */
export type Permissions = {
  create?: boolean;
  read?: boolean;
  update?: boolean;
  delete?: boolean;
};

export type PermissionsContainer = { permissions: Permissions };
