import Svg, { Path } from 'react-native-svg';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';

const DISC = 'M12 2.5A9.5 9.5 0 1 1 12 21.5A9.5 9.5 0 1 1 12 2.5';

/** SVG paths for a view box of 24 × 24. */
const DRAWINGS = {
  bag: 'M5 8H19L20 21H4ZM8.5 10.5V6.5C8.5 4.6 10 3 12 3C14 3 15.5 4.6 15.5 6.5V10.5',
  phone: 'M7 2.5H17V21.5H7ZM10.5 5H13.5',
  mail: 'M3 5.5H21V18.5H3ZM3.5 6L12 13L20.5 6',
  message: 'M3.5 4.5H20.5V16H11L6.5 20V16H3.5ZM8 10.2V10.3M12 10.2V10.3M16 10.2V10.3',
  phoneAndStore:
    'M9.5 21.5H3.5V2.5H13.5V9M7 5H10M12.5 12H21.5L22.5 15.5H11.5ZM12.5 15.5V21.5H21.5V15.5M15.5 21.5V18.5H18.5V21.5',
  bell: 'M5 17.5H19C17.5 16 17 14.5 17 10.5C17 7 15 4.5 12 4.5C9 4.5 7 7 7 10.5C7 14.5 6.5 16 5 17.5ZM10 20.5H14M12 4.5V2.5',
  truck:
    'M4 17.5H2V6H14.5V17.5H9M14.5 9.5H18.5L22 13V17.5H21M16 17.5H14.5M9 17.5A2.5 2.5 0 1 1 4 17.5A2.5 2.5 0 1 1 9 17.5M21 17.5A2.5 2.5 0 1 1 16 17.5A2.5 2.5 0 1 1 21 17.5',
  gift: 'M4.5 11V21H19.5V11M3 7.5H21V11H3ZM12 7.5V21M12 7.5C9 7.5 7 6.5 7 4.8C7 3.5 8 2.8 9 2.8C11 2.8 12 5.5 12 7.5C12 5.5 13 2.8 15 2.8C16 2.8 17 3.5 17 4.8C17 6.5 15 7.5 12 7.5',
  plusDisc: `${DISC}M12 7.5V16.5M7.5 12H16.5`,
  minusDisc: `${DISC}M7.5 12H16.5`,
  percentDisc: `${DISC}M8.2 15.8L15.8 8.2M10.2 8.8A1.4 1.4 0 1 1 7.4 8.8A1.4 1.4 0 1 1 10.2 8.8M16.6 15.2A1.4 1.4 0 1 1 13.8 15.2A1.4 1.4 0 1 1 16.6 15.2`,
  infoDisc: `${DISC}M12 11V17M12 7.3V7.4`,
  twoCoins:
    'M11.5 6.5A6.3 6.3 0 1 0 11.5 17.5M21.8 12A6.5 6.5 0 1 1 8.8 12A6.5 6.5 0 1 1 21.8 12M15.3 9.2V14.8M12.5 12H18.1',
  coins:
    'M16 10V6.5C16 4.8 13.1 3.5 9.5 3.5S3 4.8 3 6.5S5.9 9.5 9.5 9.5S16 8.2 16 6.5M3 6.5V17C3 18.7 5.9 20 9.5 20M3 10C3 11.7 5.9 13 9.5 13C10.4 13 11.2 12.9 12 12.8M3 13.5C3 15.2 5.9 16.5 9.5 16.5M21.7 16.5A4.6 4.6 0 1 1 12.5 16.5A4.6 4.6 0 1 1 21.7 16.5M17.1 14.5V18.5M15.1 16.5H19.1',
  openLock: 'M5 11H19V21H5ZM8 11V7C8 4.8 9.8 3 12 3C13.8 3 15.3 4.1 15.8 5.7M12 14.5V17.5',
  arrowRound: 'M5 8.5A8 8 0 1 1 4 12M5 4V8.5H9.5',
  arrowsRound: 'M4.6 9.5A8 8 0 0 1 18.5 7.4M19.4 14.5A8 8 0 0 1 5.5 16.6M4.5 5V9.5H9M19.5 19V14.5H15',
  boxBack: 'M8 12.5H4V21H20V12.5H16M15.5 16.5V9.5C15.5 7 14 5.5 11.5 5.5H5.5M8.5 2.5L5.5 5.5L8.5 8.5',
  bolt: 'M13.5 2.5L5 13.5H11.5L10.5 21.5L19 10.5H12.5Z',
  eraser: 'M13.5 4L20.5 11L11.5 20H7.5L3.5 16ZM8.5 9L15.5 16M11.5 20H20.5',
  clip: 'M18 10.5L11 17.5C9.3 19.2 6.8 19.2 5.3 17.7C3.8 16.2 3.8 13.7 5.5 12L13.5 4C14.7 2.8 16.5 2.8 17.6 3.9C18.7 5 18.7 6.8 17.5 8L10 15.5C9.4 16.1 8.5 16.1 8 15.6C7.5 15.1 7.5 14.2 8.1 13.6L14.5 7.2',
  code: 'M3.5 3.5H9.5V9.5H3.5ZM14.5 3.5H20.5V9.5H14.5ZM3.5 14.5H9.5V20.5H3.5ZM12 3.5V6.5M12 9.5V12H9.5M3.5 12H6.5M12 15V20.5M15 12H17.5M20.5 12V14.5M15 15H17.5V17.5M20.5 17.5V20.5H15',
  plus: 'M12 4V20M4 12H20',
  minus: 'M4 12H20',
  arrow: 'M2 12H22M15.5 5.5L22 12L15.5 18.5',
};
export type LineIconName = keyof typeof DRAWINGS;

interface LineIconProps {
  name: LineIconName;
  size?: number;
  color?: string;
}

/** An icon of the rewards pages, drawn with lines. Tovrin's lines are thicker. */
export const LineIcon = ({ name, size = 33, color = COLORS.BRAND_PRIMARY_BLACK }: LineIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
    <Path
      d={DRAWINGS[name]}
      fill="none"
      stroke={color}
      strokeWidth={((isTovrin() ? 2.1 : 1.4) * 24) / size}
      strokeLinecap="square"
      strokeLinejoin="round"
    />
  </Svg>
);
