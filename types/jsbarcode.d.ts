// One of the library's formats alone: the whole library would weigh on every start of the app.
declare module 'jsbarcode/bin/barcodes/CODE128/CODE128_AUTO' {
  export default class Code128 {
    constructor(data: string, options: object);
    valid(): boolean;
    /** One character a module: "1" is black. */
    encode(): { data: string; text: string };
  }
}
