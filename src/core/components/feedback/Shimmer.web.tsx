import { useEffect, useId, useRef } from 'react';
import { View, type ViewStyle } from 'react-native';

import { type ShimmerProps, SWEEP_TIME } from './shimmerTypes';

/** React Native Web has no masked view, so an SVG filter colours the shapes instead. */
export function Shimmer({ children, width, height, backgroundColor, highlightColor, style }: ShimmerProps) {
  const id = `shimmer-${useId().replace(/[^\w-]/g, '')}`;
  const filter: ViewStyle = { filter: `url(#${id})` };
  const area = { x: 0, y: 0, width, height };
  const band = useRef<SVGFEFloodElement>(null);

  useEffect(() => {
    let frame = 0;
    const sweep = (now: number): void => {
      const progress = (now % SWEEP_TIME) / SWEEP_TIME;
      band.current?.setAttribute('x', String((progress * 2 - 1) * width));
      frame = requestAnimationFrame(sweep);
    };
    frame = requestAnimationFrame(sweep);
    return () => cancelAnimationFrame(frame);
  }, [width]);

  return (
    <>
      <svg width={0} height={0} style={{ position: 'absolute' }}>
        <filter id={id} {...area} filterUnits="userSpaceOnUse" colorInterpolationFilters="sRGB">
          <feFlood floodColor={backgroundColor} result="base" />
          <feFlood ref={band} {...area} x={-width} floodColor={highlightColor} result="band" />
          <feMerge result="paint">
            <feMergeNode in="base" />
            <feMergeNode in="band" />
          </feMerge>
          <feComposite in="paint" in2="SourceAlpha" operator="in" />
        </filter>
      </svg>
      <View style={[{ width, height }, filter, style]} aria-hidden>
        {children}
      </View>
    </>
  );
}
