import Svg, { Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

export const RefreshIcon = ({ fill }: { fill: string }) => (
  <Svg width={24} height={24} viewBox="0 0 24 24">
    <Path
      d="M12 5a7 7 0 0 0-6.9 5.8H3.2L6.3 15l3.3-4.2H7.1A5 5 0 0 1 15.9 9l1.4-1.4A7 7 0 0 0 12 5Zm5.7 4-3.3 4.2h2.5A5 5 0 0 1 8.1 15l-1.4 1.4A7 7 0 0 0 18.9 13.2h1.9Z"
      fill={fill}
    />
  </Svg>
);

export const DraftIcon = () => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
    <Path
      d="M13 4H6.5A1.5 1.5 0 0 0 5 5.5v13A1.5 1.5 0 0 0 6.5 20h9a1.5 1.5 0 0 0 1.5-1.5V15M8 9h4M8 12.5h3M19.6 5.6l1.3 1.3-6.6 6.6-2 .7.7-2Z"
      stroke={COLORS.BLACK}
      strokeWidth={1.3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
