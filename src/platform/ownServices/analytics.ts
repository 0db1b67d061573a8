import { sendRecord } from '../records';

let userId: string | null = null;

export function logEvent(name: string, params: object = {}): void {
  sendRecord('analytics', { name, params, userId });
}

export function setUserId(id: string | null): void {
  userId = id;
}
