import { sendRecord } from './records';

let userId: string | null = null;
const userProperties: Record<string, string | null> = {};

export function logEvent(name: string, params: object = {}): void {
  sendRecord('analytics', { name, params, userId, userProperties: { ...userProperties } });
}

export function logScreenView(name: string, className = name): void {
  logEvent('screen_view', { screen_name: name, screen_class: className });
}

export function setUserId(id: string | null): void {
  userId = id;
}

export function setUserProperty(name: string, value: string | null): void {
  userProperties[name] = value;
}
