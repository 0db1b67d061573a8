/**
 * Options for pages in Android's browser. By default, `expo-web-browser` opens each page through an activity of its own.
 * If an older page is still open there, Android only brings it to the front and never loads the new address. Without
 * `showInRecents`, Android would close the page when the customer switches to another app, for example to read a code.
 */
export const androidBrowser = { useProxyActivity: false, showInRecents: true } as const;
