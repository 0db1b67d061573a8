/** The data of a tapped notification, as its sender filled it in. */
export type PushData = Record<string, unknown>;
