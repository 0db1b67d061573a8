import { loggedLines } from './ownServices/crashReports';
import { startsOffline } from './startParameters';

/** Simulates events that reach a phone app from outside, and shows what the app does. For testers and browser tests. */
interface ShopTest {
  /** Simulates a tap on a link to this app, for example in an e-mail. */
  openLink(url: string): void;
  /**
   * Simulates a tap on a notification. If the app has no listener for taps yet, the tap counts as the one that launched
   * the app.
   */
  pushTap(data: Record<string, unknown>): void;
  /** Simulates a tap on a message of the vendor's push service. */
  vendorPush(message: unknown): void;
  offline(): void;
  online(): void;
  background(): void;
  foreground(): void;
  /** The current Redux state, without tokens, card numbers and PINs. */
  state(): unknown;
  /** The last lines of the log. */
  log(): string[];
}

type Listener<T> = (value: T) => void;

class Signal<T> {
  private listeners = new Set<Listener<T>>();

  listen(listener: Listener<T>): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  send(value: T): boolean {
    this.listeners.forEach((listener) => listener(value));
    return this.listeners.size > 0;
  }
}

export const openedLinks = new Signal<string>();
export const pushTaps = new Signal<Record<string, unknown>>();
export const vendorPushes = new Signal<unknown>();
export const connectionChanges = new Signal<boolean>();
export const appStates = new Signal<string>();

export const device: { online: boolean; appState: string; launchNotification: Record<string, unknown> | null } = {
  online: window.navigator.onLine && !startsOffline,
  appState: document.hidden ? 'background' : 'active',
  launchNotification: null,
};

function setOnline(online: boolean): void {
  if (device.online === online) return;
  device.online = online;
  connectionChanges.send(online);
}

function setAppState(state: string): void {
  if (device.appState === state) return;
  device.appState = state;
  appStates.send(state);
}

window.addEventListener('online', () => setOnline(true));
window.addEventListener('offline', () => setOnline(false));
document.addEventListener('visibilitychange', () => setAppState(document.hidden ? 'background' : 'active'));

const SECRETS = /token|password|cvv|pin$|cardNumber/i;
const withoutSecrets = (state: unknown): unknown =>
  JSON.parse(
    JSON.stringify(state, (key, value: unknown) => (SECRETS.test(key) && typeof value === 'string' ? '***' : value)),
  );

let readState: () => unknown = () => ({});
/** Sets the function that returns the Redux state, because this layer can't import the store. */
export function connectState(read: () => unknown): void {
  readState = read;
}

const shopTest: ShopTest = {
  openLink: (url) => void openedLinks.send(url),
  pushTap: (data) => {
    if (!pushTaps.send(data)) device.launchNotification = data;
  },
  vendorPush: (message) => void vendorPushes.send(message),
  offline: () => setOnline(false),
  online: () => setOnline(true),
  background: () => setAppState('background'),
  foreground: () => setAppState('active'),
  state: () => withoutSecrets(readState()),
  log: loggedLines,
};

declare global {
  interface Window {
    shopTest?: ShopTest;
  }
}
window.shopTest = shopTest;
// In a wide browser window, the app runs in an iframe. Make the functions available in the outer page's console, too.
if (window.parent !== window) {
  try {
    window.parent.shopTest = shopTest;
  } catch {
    // The parent page has another origin.
  }
}
