// Alerts and action sheets, drawn by the app itself. They look the same on phones and in browsers, where React Native's
// own dialogs don't work.
interface DialogButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

interface DialogBase {
  id: number;
  /** Closes the dialog with the button or option at this index. */
  press(index: number): void;
}

export interface AlertDialog extends DialogBase {
  kind: 'alert';
  title: string;
  message?: string;
  buttons: readonly DialogButton[];
}

interface ActionSheetOptions {
  title?: string;
  options: readonly string[];
  /** The option that is currently selected. */
  chosenIndex?: number;
  cancelIndex?: number;
}

export interface ActionSheetDialog extends DialogBase, ActionSheetOptions {
  kind: 'actionSheet';
}

export type Dialog = AlertDialog | ActionSheetDialog;

let lastId = 0;
let waiting: Dialog[] = [];
const listeners = new Set<(dialog: Dialog | null) => void>();

function tell(): void {
  const front = waiting[0] ?? null;
  listeners.forEach((listener) => listener(front));
}

function close(id: number): boolean {
  const isOpen = waiting.some((dialog) => dialog.id === id);
  waiting = waiting.filter((dialog) => dialog.id !== id);
  if (isOpen) tell();
  return isOpen;
}

/**
 * Calls the listener with the dialog to show, or with null. Only one dialog is shown at a time, and the others wait.
 */
export function subscribeDialogs(listener: (dialog: Dialog | null) => void): () => void {
  listeners.add(listener);
  listener(waiting[0] ?? null);
  return () => void listeners.delete(listener);
}

export function showAlert(title: string, message?: string, buttons: readonly DialogButton[] = [{ text: 'OK' }]): void {
  const id = ++lastId;
  const press = (index: number) => {
    if (close(id)) buttons[index]?.onPress?.();
  };
  waiting = [...waiting, { kind: 'alert', id, title, message, buttons, press }];
  tell();
}

/** Resolves with the index of the chosen option. */
export function showActionSheet(sheet: ActionSheetOptions): Promise<number> {
  return new Promise((resolve) => {
    const id = ++lastId;
    const press = (index: number) => {
      if (close(id)) resolve(index);
    };
    waiting = [...waiting, { kind: 'actionSheet', id, ...sheet, press }];
    tell();
  });
}
