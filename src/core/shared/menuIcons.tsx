import Svg, { Circle, Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

const LINE = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

export const ThreeDotsMenuIcon = () => (
  <Svg width={20} height={20} viewBox="0 0 20 20" fill={COLORS.BLACK}>
    {[3, 10, 17].map((x) => (
      <Circle key={x} cx={x} cy={10} r={1.5} />
    ))}
  </Svg>
);

interface MenuIconProps {
  color?: string;
  /** `width` and `height` are set by buttons that show all icons in the same size. */
  width?: number;
  height?: number;
}

const menuIcon = (path: string) =>
  function MenuIcon({ color = COLORS.WHITE, width = 20, height = 20 }: MenuIconProps) {
    return (
      <Svg width={width} height={height} viewBox="0 0 20 20">
        <Path d={path} stroke={color} strokeWidth={1.2} {...LINE} />
      </Svg>
    );
  };

export const WishlistIcon = menuIcon('M10 17C5 13.5 2 10.7 2 7.2a4 4 0 0 1 8-1.4 4 4 0 0 1 8 1.4c0 3.5-3 6.3-8 9.8Z');
export const EditMenuIcon = menuIcon('M3 17l1-4L14 3l3 3L7 16zM12 17h5');
export const DeleteMenuIcon = menuIcon('M3 5.5h14M7.5 5.5V3h5v2.5M5 5.5 6 17h8l1-11.5M8.5 8.5v5.5M11.5 8.5v5.5');
export const BagMenuIcon = menuIcon('M4 6.5h12l1 10.5H3zM7 8.5V5.5a3 3 0 0 1 6 0v3');
