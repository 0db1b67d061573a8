import { useId } from 'react';
import { View, type ViewStyle } from 'react-native';

import { SWEEP_TIME, type ShimmerProps } from './shimmerTypes';

/** A browser can't mask one view by another: a filter paints the shapes in the two colours instead. */
export function Shimmer({ children, width, height, backgroundColor, highlightColor, style }: ShimmerProps) {
  const id = `shimmer-${useId().replace(/[^\w-]/g, '')}`;
  const filter: ViewStyle = { filter: `url(#${id})` };

  return (
    <View style={[{ width, height }, filter, style]} aria-hidden>
      <svg width={0} height={0} style={{ position: 'absolute' }}>
        <filter id={id} x={0} y={0} width={width} height={height} filterUnits="userSpaceOnUse" colorInterpolationFilters="sRGB">
          <feFlood floodColor={backgroundColor} result="base" />
          <feFlood floodColor={highlightColor} x={-width} y={0} width={width} height={height} result="band">
            <animate attributeName="x" from={-width} to={width} dur={`${SWEEP_TIME}ms`} repeatCount="indefinite" />
          </feFlood>
          <feMerge result="paint">
            <feMergeNode in="base" />
            <feMergeNode in="band" />
          </feMerge>
          <feComposite in="paint" in2="SourceAlpha" operator="in" />
        </filter>
      </svg>
      {children}
    </View>
  );
}
