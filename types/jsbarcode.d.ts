// Types for a single barcode format. Importing the whole library would add all its other formats to the app.
declare module 'jsbarcode/bin/barcodes/CODE128/CODE128_AUTO' {
  export default class Code128 {
    constructor(data: string, options: object);
    valid(): boolean;
    /** One character per module, the narrowest bar or gap. "1" is black. */
    encode(): { data: string; text: string };
  }
}
