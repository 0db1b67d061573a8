/** Something that happened and can be read back at /records; `kind` says where it belongs. */
export type AppRecord = { kind: string; receivedAt: string; [field: string]: unknown };

export function addRecord(records: AppRecord[], kind: string, fields: Record<string, unknown>) {
  records.push({ ...fields, kind, receivedAt: new Date().toISOString() });
}
