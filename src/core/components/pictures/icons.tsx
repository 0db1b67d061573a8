import Svg, { Circle, Path } from 'react-native-svg';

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

/** A pencil. */
export function EditIcon({ width = 20, height = 20, strokeWidth = 1.2, color = 'black' }: IconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 20 20">
      <Path
        d="M3 17l.9-4L13.6 3.3a1.5 1.5 0 0 1 2.1 0l1 1a1.5 1.5 0 0 1 0 2.1L7 16.1zM11.7 5.2l3.1 3.1"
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

interface RewardsIconSvgProps {
  starStrokeWidth: number;
  humanStrokeWidth: number;
  color: string;
}

/** A figure that reaches for a star. */
export const RewardsIconSvg = ({ starStrokeWidth, humanStrokeWidth, color }: RewardsIconSvgProps) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
    <Path
      d="m12 2.5 1.35 2.75 3.05.45-2.2 2.15.5 3.05L12 9.45 9.3 10.9l.5-3.05L7.6 5.7l3.05-.45Z"
      stroke={color}
      strokeWidth={starStrokeWidth}
      strokeLinejoin="round"
    />
    <Circle cx={12} cy={14.3} r={1.7} stroke={color} strokeWidth={humanStrokeWidth} />
    <Path
      d="M4.8 11.5c1 3.9 3.6 5.9 7.2 5.9s6.2-2 7.2-5.9M8.7 21.5v-4.7M15.3 21.5v-4.7"
      stroke={color}
      strokeWidth={humanStrokeWidth}
      strokeLinecap="round"
    />
  </Svg>
);

/** A parcel. */
export function OrdersIcon({ width = 24, height = 24, strokeWidth = 1.2, color = 'black' }: IconProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 24 24">
      <Path
        d="M4 7.6 12 3.5l8 4.1v8.8l-8 4.1-8-4.1ZM4 7.6l8 4.1 8-4.1M12 11.7v8.8M8 5.5l8 4.1"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}
