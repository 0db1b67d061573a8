import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

export const SOCIAL_ICONS = {
  INSTAGRAM: 'INSTAGRAM',
  TIK_TOK: 'TIK_TOK',
  FACEBOOK: 'FACEBOOK',
  PINTEREST: 'PINTEREST',
} as const;
export type SocialIconName = keyof typeof SOCIAL_ICONS;

const line = { stroke: COLORS.BLACK, strokeWidth: 1.4, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

const DRAWINGS: Record<SocialIconName, ReactNode> = {
  INSTAGRAM: (
    <>
      <Rect x={4} y={4} width={16} height={16} rx={4.5} {...line} />
      <Circle cx={12} cy={12} r={3.7} {...line} />
      <Circle cx={16.6} cy={7.4} r={0.9} fill={COLORS.BLACK} />
    </>
  ),
  TIK_TOK: <Path d="M13.2 4v11.3a3.6 3.6 0 1 1-3.6-3.6M13.2 4.3c.3 2.7 2.1 4.4 4.7 4.6" {...line} strokeWidth={1.8} />,
  FACEBOOK: (
    <>
      <Circle cx={12} cy={12} r={8.3} {...line} />
      <Path d="M12.2 20v-8.6c0-1.5.8-2.3 2.5-2.2M9.8 13h4.6" {...line} />
    </>
  ),
  PINTEREST: (
    <>
      <Circle cx={12} cy={12} r={8.3} {...line} />
      <Path d="m10.3 18.4 2-8.2M9.3 12.9c-1.6-2.5.3-5 2.9-5 2.4 0 3.7 1.6 3.4 3.6-.4 2.4-2.8 3.4-4.1 1.9" {...line} />
    </>
  ),
};

export const SocialDrawing = ({ icon }: { icon: SocialIconName }) => (
  <Svg width={28} height={28} viewBox="0 0 24 24" fill="none">
    {DRAWINGS[icon]}
  </Svg>
);
