import { sendRecord } from '../records';

let userId: string | null = null;

export async function logEvent(name: string, params: object = {}): Promise<void> {
  sendRecord('analytics', { name, params, userId });
}

export function setUserId(id: string | null): void {
  userId = id;
}
