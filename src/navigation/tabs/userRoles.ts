export const UserRoles = {
  /** Content editors may preview unpublished pages. */
  EDITOR: 'Content-Editors-Mobile',
} as const;
