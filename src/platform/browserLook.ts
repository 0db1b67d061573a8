/** Colours of the in-app browser. Its toolbar has another colour on Android. */
export interface BrowserLook {
  bar: string;
  androidBar: string;
  controls: string;
}
