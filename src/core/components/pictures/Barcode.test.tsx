import { readFileSync } from 'node:fs';
import { TextDecoder } from 'node:util';

import { render, screen } from '@testing-library/react-native';
import sharp from 'sharp';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';

import { Barcode } from './Barcode';

/** Renders the bars at two pixels per point, and returns the text that a barcode scanner reads. */
async function scan(): Promise<string[]> {
  const find = (type: string) => screen.root.findAll((node) => (node.type as unknown) === type)[0]!.props;
  const { bbWidth, vbWidth, vbHeight } = find('RNSVGSvgView');
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="${bbWidth * 2}" height="80"
    viewBox="0 0 ${vbWidth} ${vbHeight}" preserveAspectRatio="none"><path d="${find('RNSVGPath').d}"/></svg>`;
  const picture = sharp(Buffer.from(drawing)).flatten({ background: 'white' }).ensureAlpha();
  const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true });
  const pixels = { data: new Uint8ClampedArray(data), width: info.width, height: info.height, colorSpace: 'srgb' };
  return (await readBarcodes(pixels as ImageData, { formats: ['Code128'] })).map(({ text }) => text);
}

beforeAll(() => {
  // Replace the app's text decoder, which doesn't support all encodings that the scanner needs.
  Object.assign(globalThis, { TextDecoder });
  const wasmBinary = readFileSync(require.resolve('zxing-wasm/reader/zxing_reader.wasm')).buffer as ArrayBuffer;
  prepareZXingModule({ overrides: { wasmBinary } });
});

it.each([
  ['a member number', '600649100000', 300],
  ['an order number', '76400012', 300],
  ['the number of a legacy order', '0123400056789', 300],
  ['letters and digits in a small area', 'KST-BDAY15-7k2/2026', 240],
])('a scanner can read the barcode of %s', async (_, value, width) => {
  await render(<Barcode value={value} width={width} height={120} />);
  expect(await scan()).toEqual([value]);
  expect(screen.getByText(value)).toBeTruthy();
});

it('shows a code with accents only as text, because barcodes can’t contain accents', async () => {
  await render(<Barcode value="fête25" width={300} height={120} />);
  expect(await scan()).toEqual([]);
  expect(screen.getByText('fête25')).toBeTruthy();
});
