/** The data of a tapped notification. The fields depend on the sender. */
export type PushData = Record<string, unknown>;
