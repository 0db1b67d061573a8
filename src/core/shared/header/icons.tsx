import Svg, { Path } from 'react-native-svg';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';

export const BackArrow = () => (
  <Svg width={20} height={20} viewBox="0 0 20 20" fill="none">
    <Path d="M12.5 3.5 6 10l6.5 6.5" stroke={COLORS.BLACK} strokeWidth={1.5} strokeLinecap="round" />
  </Svg>
);

export const Bag = () => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
    <Path d="M4 8h16l-1 13H5L4 8Z" stroke={COLORS.BLACK} strokeWidth={1.3} strokeLinejoin="round" />
    <Path d="M8.5 8V6a3.5 3.5 0 0 1 7 0v2" stroke={COLORS.BLACK} strokeWidth={1.3} />
  </Svg>
);

const HEARTS = {
  slim: 'M13 18.5C7 14 3 10.6 3 6.4 3 3.6 5.2 1.5 7.9 1.5c2 0 3.9 1.2 5.1 3.2 1.2-2 3.1-3.2 5.1-3.2C20.8 1.5 23 3.6 23 6.4c0 4.2-4 7.6-10 12.1Z',
  round:
    'M13 19C5.5 14.5 1 11 1 6.3 1 3 3.7.8 6.9.8c2.5 0 4.9 1.4 6.1 3.8C14.2 2.2 16.6.8 19.1.8 22.3.8 25 3 25 6.3 25 11 20.5 14.5 13 19Z',
};

export const WishlistHeart = () => (
  <Svg width={26} height={20} viewBox="0 0 26 20">
    <Path d={isTovrin() ? HEARTS.round : HEARTS.slim} fill={COLORS.BLACK} />
  </Svg>
);
