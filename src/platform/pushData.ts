/** The data dictionary of a tapped notification, as its sender filled it. */
export type PushData = Record<string, unknown>;
