interface Order {
  order_no: string;
  c_ATGLegacyOrder?: boolean;
}

/** What the barcode of an order says. Numbers of the former shop system are filled up with zeros. */
export function createBarcodeValue({ order_no: number, c_ATGLegacyOrder: isLegacy }: Order): string {
  return isLegacy && number.length < 15 ? `${number.slice(0, 5)}000${number.slice(5)}` : number;
}

export const formatOrderId = (order: Order): string => order.order_no;
