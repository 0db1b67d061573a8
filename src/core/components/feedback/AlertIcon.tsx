import Svg, { Circle, Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';

interface AlertIconProps {
  fill?: string;
  width?: string | number;
  height?: string | number;
}

export function AlertIcon({ fill = COLORS.RED_ERROR, width = '19', height = '23' }: AlertIconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 19 23" fill="none">
      <Circle cx={7.5} cy={7.5} r={7.5} fill={fill} />
      <Path d="M6.696 3.312h2.112L8.364 9.108H7.14z" fill="white" />
      <Circle cx={7.752} cy={11.088} r={1.056} fill="white" />
    </Svg>
  );
}
