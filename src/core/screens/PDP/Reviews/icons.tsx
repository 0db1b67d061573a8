import Svg, { Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

/** A thumbs-up, filled once the customer has voted. */
export const HelpfulIcon = ({ isFilled }: { isFilled: boolean }) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill={isFilled ? COLORS.BLACK : 'none'}>
    <Path
      d="M3.5 10.5h4v9h-4ZM7.5 10.5l3.8-7c1.5 0 2.4 1 2.2 2.5l-.5 3h5.3c1.3 0 2.1 1.1 1.8 2.3l-1.7 6.6c-.3 1-1.1 1.6-2.1 1.6H7.5"
      stroke={COLORS.BLACK}
      strokeWidth={1.2}
      strokeLinejoin="round"
    />
  </Svg>
);

export const VerifiedIcon = () => (
  <Svg width={16} height={16} viewBox="0 0 16 16" fill="none" stroke={COLORS.BLACK} strokeLinecap="round">
    <Path d="M8 1.2a6.8 6.8 0 1 0 0 13.6A6.8 6.8 0 0 0 8 1.2Z" />
    <Path d="m5 8.2 2.1 2.1L11 6" strokeWidth={1.3} strokeLinejoin="round" />
  </Svg>
);

export const SortIcon = () => (
  <Svg width={18} height={18} viewBox="0 0 18 18" fill="none" stroke={COLORS.BLACK} strokeLinecap="round">
    <Path d="M5.5 14.5v-11L2.5 6.5M5.5 3.5l3 3M12.5 3.5v11l-3-3M12.5 14.5l3-3" strokeLinejoin="round" />
  </Svg>
);
