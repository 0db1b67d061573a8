import Svg, { Circle, Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

const MOUTHS = {
  happy: 'M18 33c2.8 4.5 7 6.5 10 6.5s7.2-2 10-6.5',
  neutral: 'M19 36h18',
  sad: 'M18 39c2.8-4 7-6 10-6s7.2 2 10 6',
} as const;

export const Face = ({ mood }: { mood: keyof typeof MOUTHS }) => (
  <Svg width={64} height={64} viewBox="0 0 56 56">
    <Circle cx={28} cy={28} r={25} stroke={COLORS.BLACK} strokeWidth={1.8} fill="none" />
    <Circle cx={20} cy={23} r={2.2} fill={COLORS.BLACK} />
    <Circle cx={36} cy={23} r={2.2} fill={COLORS.BLACK} />
    <Path d={MOUTHS[mood]} stroke={COLORS.BLACK} strokeWidth={1.8} strokeLinecap="round" fill="none" />
  </Svg>
);
