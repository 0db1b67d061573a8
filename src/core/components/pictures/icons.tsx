import Svg, { Path } from 'react-native-svg';

interface IconProps {
  width?: number;
  height?: number;
  strokeWidth?: number;
  color?: string;
}

/** A thin cross; `strokeWidth` makes it heavier. */
export function CloseIcon({ width = 30, height = 30, strokeWidth = 0, color = 'black' }: IconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 30 30">
      <Path
        d="M9.6 8.9 15 14.3l5.4-5.4.7.7-5.4 5.4 5.4 5.4-.7.7-5.4-5.4-5.4 5.4-.7-.7 5.4-5.4-5.4-5.4z"
        fill={color}
        stroke={color}
        strokeWidth={strokeWidth * 0.6}
        strokeLinejoin="round"
      />
    </Svg>
  );
}

export function ChevronDownIcon({ width = 14, height = 7, strokeWidth = 1.3, color = 'black' }: IconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 14 7">
      <Path d="M1 .8 7 6.2 13 .8" stroke={color} strokeWidth={strokeWidth} strokeLinecap="round" fill="none" />
    </Svg>
  );
}

export function ChevronRightIcon({ width = 8, height = 14, strokeWidth = 1.3, color = 'black' }: IconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 8 14">
      <Path d="M1 1l6 6-6 6" stroke={color} strokeWidth={strokeWidth} strokeLinecap="round" fill="none" />
    </Svg>
  );
}

export function CheckIcon({ width = 14, height = 14, strokeWidth = 1.8, color = 'black' }: IconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 14 14">
      <Path
        d="M2 7.4 5.6 11 12 3.6"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}

export function SearchIcon({ width = 17, height = 17, strokeWidth = 1.2, color = 'black' }: IconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 17 17">
      <Path
        d="M7.2 1.5a5.7 5.7 0 1 0 0 11.4 5.7 5.7 0 0 0 0-11.4ZM11.4 11.4l4.4 4.4"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        fill="none"
      />
    </Svg>
  );
}

interface ShareIconProps {
  /** The ground behind the drawing. */
  fill?: string;
  width?: number;
  height?: number;
}

export function ShareIcon({ fill = 'none', width = 13, height = 18 }: ShareIconProps) {
  return (
    <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`} fill={fill}>
      <Path
        d="M6.5 11.5V1M3.5 4l3-3 3 3M4 7H1v10h11V7H9"
        transform={`scale(${width / 13} ${height / 18})`}
        stroke="black"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
