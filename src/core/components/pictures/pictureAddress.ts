/** Sizes are requested in steps, so that nearly equal views share one cached picture. */
const STEP = 120;
const LARGEST = 2400;

const isFromPictureService = (address: string): boolean => /^https?:\/\/[^?#]*\/pictures\//.test(address);

/**
 * Adds the display size to the URL of a picture. Only the picture service can scale pictures: other URLs stay
 * unchanged, and so do URLs that already contain a size. Without a height the picture keeps its proportions.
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
