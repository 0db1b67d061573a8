/** Colours of the in-app browser's bars; Android has its own for them. */
export interface BrowserLook {
  bar: string;
  androidBar: string;
  controls: string;
}
