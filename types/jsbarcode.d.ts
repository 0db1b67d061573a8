// Types for a single barcode format. Importing the whole library would add all its other formats to the app.
declare module 'jsbarcode/bin/barcodes/CODE128/CODE128_AUTO' {
  export default class Code128 {
    constructor(data: string, options: object);
    valid(): boolean;
    /** `data` has one character per module (the width of the thinnest bar): "1" for black, "0" for white. */
    encode(): { data: string; text: string };
  }
}
