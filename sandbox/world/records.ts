/** An event that tests and developers can read at /records. `kind` is its category, such as "mail" or "analytics". */
export type AppRecord = { kind: string; receivedAt: string; [field: string]: unknown };

export function addRecord(records: AppRecord[], kind: string, fields: Record<string, unknown>) {
  records.push({ ...fields, kind, receivedAt: new Date().toISOString() });
}
