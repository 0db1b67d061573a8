import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

const LINE = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

const Circled = ({ children }: { children: ReactNode }) => (
  <Svg width={26} height={26} viewBox="0 0 24 24" stroke={COLORS.BLACK}>
    <Circle cx={12} cy={12} r={10} {...LINE} />
    {children}
  </Svg>
);

export const CircledPlusIcon = () => (
  <Circled>
    <Path d="M12 8v8M8 12h8" {...LINE} />
  </Circled>
);

export const CircledMinusIcon = () => (
  <Circled>
    <Path d="M8 12h8" {...LINE} />
  </Circled>
);

/** The drawing of a gift card in the bag. */
export const GiftCardRibbon = ({ color }: { color: string }) => (
  <Svg width={34} height={30} viewBox="0 0 34 30" stroke={color} strokeWidth={1.2}>
    <Rect x={3} y={10} width={28} height={18} {...LINE} />
    <Path d="M17 10v18M3 17h28M17 10C9 10 8 2 12 2s5 8 5 8 1-8 5-8 3 8-5 8Z" {...LINE} />
  </Svg>
);
