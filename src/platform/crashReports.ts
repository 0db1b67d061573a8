import * as own from './ownServices/crashReports';
import { crashLibrary, ignoringErrors } from './vendors';

/** Adds a line to the log. The last lines are sent with the next recorded error. */
export function addLogLine(text: string): void {
  const library = crashLibrary();
  if (library) ignoringErrors(() => library.log(library.getCrashlytics(), text));
  else own.addLogLine(text);
}

export function recordError(error: unknown): void {
  const library = crashLibrary();
  if (!library) return own.recordError(error);
  const { message, ...fields } = own.reportable(error);
  ignoringErrors(() => library.recordError(library.getCrashlytics(), Object.assign(new Error(message), fields)));
}
