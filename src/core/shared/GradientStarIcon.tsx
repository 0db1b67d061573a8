import { useId } from 'react';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

interface GradientStarIconProps {
  width: number;
  height: number;
  /** The filled part of the star in per cent, from the left. */
  value: number;
  starColor?: string;
}

export function GradientStarIcon({ width, height, value, starColor = COLORS.BLACK }: GradientStarIconProps) {
  // SVG ids are global in a browser document, so they must be unique per instance.
  const id = `star${useId().replace(/\W/g, '')}`;
  const edge = `${value}%`;
  // Most stars are full or empty and need no gradient.
  const fill = value <= 0 ? 'none' : value >= 100 ? starColor : `url(#${id})`;
  return (
    <Svg width={width} height={height} viewBox="0 0 10 10">
      {value > 0 && value < 100 && (
        <Defs>
          <LinearGradient id={id} x1="0%" y1="0%" x2="100%" y2="0%">
            <Stop offset="0%" stopColor={starColor} stopOpacity={1} />
            <Stop offset={edge} stopColor={starColor} stopOpacity={1} />
            <Stop offset={edge} stopColor={starColor} stopOpacity={0} />
            <Stop offset="100%" stopColor={starColor} stopOpacity={0} />
          </LinearGradient>
        </Defs>
      )}
      <Path
        d="M5 .6 6.3 3.6 9.5 3.9 7.1 6 7.8 9.2 5 7.5 2.2 9.2 2.9 6 .5 3.9 3.7 3.6Z"
        fill={fill}
        fillRule="evenodd"
        stroke={starColor}
        strokeWidth={0.25}
      />
    </Svg>
  );
}
