import Svg, { Circle, Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

/** Open while a password is shown, crossed out while it is hidden. */
export function EyeIcon({ isOpen }: { isOpen: boolean }) {
  return (
    <Svg width={22} height={22} viewBox="0 0 22 22" fill="none">
      <Path
        d="M1.5 11S5 4.8 11 4.8 20.5 11 20.5 11 17 17.2 11 17.2 1.5 11 1.5 11Z"
        stroke={COLORS.SCORPION_GRAY}
        strokeWidth={1.2}
        strokeLinejoin="round"
      />
      <Circle cx={11} cy={11} r={2.8} stroke={COLORS.SCORPION_GRAY} strokeWidth={1.2} />
      {!isOpen && <Path d="M4 18.5 18 3.5" stroke={COLORS.SCORPION_GRAY} strokeWidth={1.2} strokeLinecap="round" />}
    </Svg>
  );
}
