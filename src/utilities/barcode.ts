import Code128 from 'jsbarcode/bin/barcodes/CODE128/CODE128_AUTO';

import { DEVICE_HEIGHT } from '@/constants/device';

/** White modules that a scanner needs on either side. */
const QUIET_ZONE = '0'.repeat(10);
const HEADER_SIZE = 54;

/**
 * A value as Code 128 barcode: a bitmap one pixel high, which the image view stretches. Values hold
 * ASCII characters only.
 */
export function generateBarcodeImage(value: string): string {
  const modules = QUIET_ZONE + new Code128(value, {}).encode().data + QUIET_ZONE;
  const moduleWidth = Math.max(1, Math.floor(DEVICE_HEIGHT * 0.017));
  const pixels = Array.from(modules).flatMap((module) => Array<boolean>(moduleWidth).fill(module === '1'));
  return `data:image/bmp;base64,${btoa(bitmapOfOneRow(pixels))}`;
}

function bitmapOfOneRow(isBlack: readonly boolean[]): string {
  // Rows of a bitmap are filled up to a multiple of four bytes.
  const rowSize = Math.ceil((isBlack.length * 3) / 4) * 4;
  const bytes = new Uint8Array(HEADER_SIZE + rowSize);
  const view = new DataView(bytes.buffer);
  bytes.set([0x42, 0x4d]); // "BM"
  view.setUint32(2, bytes.length, true);
  view.setUint32(10, HEADER_SIZE, true);
  view.setUint32(14, HEADER_SIZE - 14, true);
  view.setInt32(18, isBlack.length, true);
  view.setInt32(22, 1, true); // height
  view.setUint16(26, 1, true); // colour planes
  view.setUint16(28, 24, true); // bits per pixel
  view.setUint32(34, rowSize, true);
  isBlack.forEach((black, x) => bytes.fill(black ? 0 : 255, HEADER_SIZE + x * 3, HEADER_SIZE + x * 3 + 3));
  return Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
}
