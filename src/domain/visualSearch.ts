/** Where in a visual-search result a product was opened. */
export interface SyteEventInfo {
  syteEventSource: 'camera' | 'discovery_button';
  /** From 0. */
  position: number;
}

/** A product that the visual-search service offers. */
export interface OfferedProduct {
  id: string | number;
  sku: string;
  imageUrl: string;
  price: string;
  originalPrice: string;
  original_data?: Partial<Record<string, string>>;
}
