import Svg, { G, Path } from 'react-native-svg';

import { drawWord, type Face } from '@/assets/lettering';
import { COLORS } from '@/constants/colors';

export interface WordmarkProps {
  fill?: string;
  width?: number;
  height?: number;
}

interface Line {
  text: string;
  /** Top edge and height of the letters, not counting ascenders. */
  top: number;
  height: number;
  gap?: number;
}

function wordmark(face: Face, canvas: { width: number; height: number }, lines: readonly Line[]) {
  const drawnLines = lines.map(({ text, top, height, gap }) => {
    const word = drawWord(text, face, gap);
    const scale = height / word.height;
    const left = (canvas.width - word.width * scale) / 2;
    return { ...word, text, place: `translate(${left} ${top}) scale(${scale})` };
  });

  return function Wordmark({ fill = COLORS.BLACK, width = canvas.width, height = canvas.height }: WordmarkProps) {
    return (
      <Svg width={width} height={height} viewBox={`0 0 ${canvas.width} ${canvas.height}`}>
        {drawnLines.map(({ text, place, stroke, cap, join, parts }) => (
          <G
            key={text}
            transform={place}
            fill="none"
            stroke={fill}
            strokeWidth={stroke}
            strokeLinecap={cap}
            strokeLinejoin={join}
          >
            {parts.map(({ x, path }) => (
              <Path key={x} transform={`translate(${x} 0)`} d={path} />
            ))}
          </G>
        ))}
      </Svg>
    );
  };
}

/** Two lines: the brand's name, and below it the larger name of its loyalty programme. */
export const KestrineLogoIcon = wordmark('kestrine', { width: 393, height: 108 }, [
  { text: 'Kestrine', top: 24, height: 10, gap: 110 },
  { text: 'Halcyra', top: 50, height: 34 },
]);

export const TovrinLogoIcon = wordmark('tovrin', { width: 179, height: 52 }, [
  { text: 'tovrin', top: 4, height: 7 },
  { text: 'halcyra', top: 24, height: 17 },
]);

/** The brand names alone, small enough to fit below a picture in the bag. */
export const KestrineLogoSmall = wordmark('kestrine', { width: 60, height: 9 }, [
  { text: 'Kestrine', top: 1, height: 7 },
]);
export const TovrinLogoSmall = wordmark('tovrin', { width: 46, height: 10 }, [{ text: 'tovrin', top: 3, height: 6 }]);
