// The browser's back button is the back key here. The app keeps one entry of its own over the page's
// first one in the history: leaving it is a press on the key. Entries for each screen would outlive a
// reload, which starts the app anew, and lead nowhere.

const OWN_ENTRY = 'app';
const isOnOwnEntry = () => window.history.state === OWN_ENTRY;

/** Names the screen that is shown. */
let address: string | undefined;

const listeners: (() => boolean)[] = [];

export function onBackKey(listener: () => boolean): () => void {
  listeners.push(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
}

const closers = new Set<() => boolean>();

export function onCloseKey(listener: () => boolean): () => void {
  closers.add(listener);
  const stop = onBackKey(listener);
  return () => {
    closers.delete(listener);
    stop();
  };
}

// A window that is open closes itself, and keeps the key from coming here.
window.addEventListener('keyup', ({ key }) => {
  if (key === 'Escape') listeners.toReversed().some((listener) => closers.has(listener) && listener());
});

/** A dialog over the screens closes first, as on a phone. */
function closeDialog(): boolean {
  if (!document.querySelector('[role=dialog][aria-modal=true]')) return false;
  document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return true;
}

window.addEventListener('popstate', () => {
  // The forward button leads here too.
  if (isOnOwnEntry()) return;
  if (closeDialog() || listeners.toReversed().some((listener) => listener())) {
    window.history.pushState(OWN_ENTRY, '', address);
  } else {
    window.history.back();
  }
});

/** For a window that opens: without an own entry, on the first screen, the button would leave the app. */
export function addOwnEntry(): void {
  if (!isOnOwnEntry()) window.history.pushState(OWN_ENTRY, '', address);
}

/** Only iPhones need that. */
export const pressBackKey = (): void => undefined;

/** Names the screen in the page's address. The link that opened the app goes: a reload doesn't follow it again. */
export function showPlace(place: string, canGoBack: boolean): void {
  const { pathname, search } = window.location;
  const parameters = new URLSearchParams(search);
  parameters.delete('link');
  parameters.set('screen', place);
  address = `${pathname}?${parameters}`;
  if (canGoBack) addOwnEntry();
  window.history.replaceState(window.history.state, '', address);
}
