export const UserRoles = {
  /** Content editors look at unpublished pages. */
  EDITOR: 'Content-Editors-Mobile',
} as const;
