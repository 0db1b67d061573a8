import Svg, { Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

interface ToastCloseIconProps {
  stroke?: string;
  width?: number;
  height?: number;
}

export function ToastCloseIcon({ stroke = COLORS.WHITE, width = 14, height = 14 }: ToastCloseIconProps) {
  return (
    <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`} fill="none">
      <Path d="M13 1 1 13M1 1l12 12" stroke={stroke} strokeLinecap="square" />
    </Svg>
  );
}
