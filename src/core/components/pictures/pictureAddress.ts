/** Sizes are asked for in steps, so that nearly equal views share one picture in the cache. */
const STEP = 120;
const LARGEST = 2400;

const isFromPictureService = (address: string): boolean => /^https?:\/\/[^?#]*\/pictures\//.test(address);

/**
 * The address of a picture at the size in which it will be seen. Only the picture service scales;
 * any other address stays as it is, and so does one that names its size already. Without a height the
 * picture keeps its own shape.
 */
export function pictureAddress(
  address: string,
  layoutWidth: number,
  pixelRatio: number,
  layoutHeight?: number,
): string {
  if (!isFromPictureService(address) || /[?&]sw=/.test(address) || !(layoutWidth > 0)) return address;
  const pixels = Math.min(LARGEST, Math.ceil((layoutWidth * pixelRatio) / STEP) * STEP);
  const [path = '', fragment] = address.split('#');
  const height = layoutHeight ? `&sh=${Math.round((pixels * layoutHeight) / layoutWidth)}` : '';
  return `${path}${path.includes('?') ? '&' : '?'}sw=${pixels}${height}${fragment ? `#${fragment}` : ''}`;
}
