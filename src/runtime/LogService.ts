import { addLogLine, recordError } from '@/platform/crashReports';

import { loggable } from './failures';

export enum ILogsSeverity {
  LOG,
  INFO,
  WARNING,
  EXPECTED_ERROR,
  UNEXPECTED_ERROR,
}

/** Method names of `LogService`, for callers that choose the severity at run time. */
export const LogLevel = {
  Log: 'log',
  Info: 'info',
  Warning: 'warn',
  Error: 'error',
  Fatal: 'fatal',
} as const;
export type LogLevel = (typeof LogLevel)[keyof typeof LogLevel];

/** Error for the crash report. Copies name, message and stack only: the original may contain request data. */
function bareCopy({ name, message, stack }: Error): Error {
  return Object.assign(new Error(message), { name, stack });
}

/**
 * Writes to the log of the crash-report service. `error` and `fatal` throw if `data` is missing, because an
 * error report without details is useless. The `flag` argument has no effect.
 */
export class LogService {
  static log(category: string, message: string, data?: unknown, flag = false): void {
    LogService._log(ILogsSeverity.LOG, category, message, data, flag);
  }

  static info(category: string, message: string, data?: unknown, flag = false): void {
    LogService._log(ILogsSeverity.LOG, category, message, data, flag);
  }

  static warn(category: string, message: string, data?: unknown, flag = false): void {
    LogService._log(ILogsSeverity.WARNING, category, message, data, flag);
  }

  static error(category: string, message: string, data: unknown, flag = false): void {
    LogService._log(ILogsSeverity.EXPECTED_ERROR, category, message, data, flag);
  }

  static fatal(category: string, message: string, data: unknown, flag = false): void {
    LogService._log(ILogsSeverity.UNEXPECTED_ERROR, category, message, data, flag);
  }

  static _log(severity: ILogsSeverity, category: string, message: string, data?: unknown, _flag = false): void {
    switch (severity) {
      case ILogsSeverity.EXPECTED_ERROR:
        if (!data) throw new Error('Expected error severity requires data parameter');
        return LogService.record('Error: ', category, message, data);
      case ILogsSeverity.UNEXPECTED_ERROR:
        if (!data) throw new Error('Unexpected error severity requires data parameter');
        return LogService.record('FATAL: ', category, message, data);
      default:
        addLogLine(`LogService: ${LogService.constructFinalMessage(message, category, data)}`);
    }
  }

  static constructFinalMessage(message: string, category: string, data?: unknown): string {
    const line = `${category}: ${message}`;
    return data ? `${line} => ${JSON.stringify(loggable(data), null, 2)}` : line;
  }

  private static record(prefix: string, category: string, message: string, data: unknown): void {
    const reduced = loggable(data);
    console.log('Error => ', reduced);
    addLogLine(prefix + LogService.constructFinalMessage(message, category, data));
    recordError(data instanceof Error ? bareCopy(data) : reduced);
  }
}
