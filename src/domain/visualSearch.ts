/** Where in a visual-search result a product was opened. */
export interface SyteEventInfo {
  syteEventSource: 'camera' | 'discovery_button';
  /** From 0. */
  position: number;
}
