import Svg, { Circle, Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

interface DrawingProps {
  focused: boolean;
}
const inkOf = ({ focused }: DrawingProps) => (focused ? COLORS.WHITE : COLORS.BLACK);

interface HomeIconProps {
  fill?: string;
  width?: number;
  height?: number;
}

export const HomeIcon = ({ fill = COLORS.WHITE, width = 20, height = 20 }: HomeIconProps) => (
  <Svg width={width} height={height} viewBox="0 0 20 20">
    <Path d="M10 3 1.9 9.9l.8.95L10 4.65l7.3 6.2.8-.95Z" fill={fill} />
    <Path d="M4.2 10.5v6.7h11.6v-6.7h-1.25v5.45H5.45V10.5Z" fill={fill} />
  </Svg>
);

/** A clothes hanger; filled in when its tab is open. */
export const ShopIcon = (props: DrawingProps) => (
  <Svg width={23} height={23} viewBox="0 0 24 24" fill="none">
    <Path
      d="M9.8 7.4a2.2 2.2 0 1 1 3.2 2c-.7.35-1 .8-1 1.5v.6"
      stroke={inkOf(props)}
      strokeWidth={1.3}
      strokeLinecap="round"
    />
    <Path
      d="m12 11.5 8.6 5.1c.9.55.5 1.9-.5 1.9H3.9c-1 0-1.4-1.35-.5-1.9Z"
      stroke={inkOf(props)}
      strokeWidth={1.3}
      strokeLinejoin="round"
      fill={props.focused ? COLORS.WHITE : 'none'}
    />
  </Svg>
);

export const PersonIcon = (props: DrawingProps) => (
  <Svg width={21} height={21} viewBox="0 0 20 20" fill="none">
    <Circle cx={10} cy={6.8} r={3.1} stroke={inkOf(props)} strokeWidth={1.2} />
    <Path
      d="M3.8 17c.4-3.3 2.9-5.2 6.2-5.2s5.8 1.9 6.2 5.2"
      stroke={inkOf(props)}
      strokeWidth={1.2}
      strokeLinecap="round"
    />
  </Svg>
);

export const ClipIcon = () => (
  <Svg width={20} height={20} viewBox="0 0 20 20" fill="none">
    <Path
      d="m13.5 6.5-5.7 5.7a1.3 1.3 0 0 0 1.85 1.85l6-6a2.9 2.9 0 0 0-4.1-4.1l-6.1 6.1a4.4 4.4 0 0 0 6.2 6.2l4.8-4.8"
      stroke={COLORS.BLACK}
      strokeWidth={1.2}
      strokeLinecap="round"
    />
  </Svg>
);
