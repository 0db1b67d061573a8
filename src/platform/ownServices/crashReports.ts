import { sendRecord } from '../records';

const LINES_KEPT = 50;

let lines: string[] = [];

/** Adds a line to the log. The last lines are sent with the next recorded error. */
export function addLogLine(text: string): void {
  lines = [...lines.slice(1 - LINES_KEPT), text];
}

export const loggedLines = (): string[] => [...lines];

/** Returns only name, message and stack: errors of failed requests also contain headers and bodies. */
export function reportable(error: unknown): Pick<Error, 'name' | 'message' | 'stack'> {
  const { name, message, stack } = error instanceof Error ? error : new Error(JSON.stringify(error));
  return { name, message, stack };
}

export function recordError(error: unknown): void {
  sendRecord('crash', { ...reportable(error), lines });
}
