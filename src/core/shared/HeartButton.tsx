import { Pressable, StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { thresholdHeartCount } from '@/constants/styles';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { toggleState } from '@/core/components/inputs/browserKeys';
import { mergedTranslator } from '@/localisation';

interface HeartProps {
  fill?: string;
  stroke?: string;
  width?: number;
  height?: number;
}

export const Heart = ({ fill = 'none', stroke = 'none', width = 14, height = 12 }: HeartProps) => (
  <Svg width={width} height={height} viewBox="0 0 14 12">
    <Path
      d="M7 11.3 1.6 6.1C.3 4.8.3 2.8 1.6 1.5s3.4-1.2 4.7.1L7 2.3l.7-.7c1.3-1.3 3.4-1.4 4.7-.1s1.3 3.3 0 4.6L7 11.3Z"
      fill={fill}
      stroke={stroke}
      strokeLinejoin="round"
    />
  </Svg>
);

interface HeartButtonProps {
  isItemInWishlist: boolean;
  /** The number shown beside the heart. Screen readers read it as part of the button's name. */
  count?: string;
  onPress?: () => void;
  isInSheet?: boolean;
}

/** The heart beside a product. The parent decides what a press does. */
export function HeartButton({ isItemInWishlist, count, onPress, isInSheet = false }: HeartButtonProps) {
  const press = {
    accessibilityRole: 'button',
    accessibilityLabel: [mergedTranslator.t('wishlist.heart'), count].filter(Boolean).join(', '),
    testID: ACCESSIBILITY_LABELS.ADD_TO_WISH_LIST_BUTTON,
    ...toggleState(isItemInWishlist),
    hitSlop: 10,
    onPress,
  } as const;
  const heart = isItemInWishlist ? <Heart fill="#FF2939" /> : <Heart stroke="#000000" />;
  return isInSheet ? (
    <GestureTouchable
      {...press}
      accessibilityState={{ selected: isItemInWishlist }}
      activeOpacity={0.5}
      containerStyle={styles.place}
      style={styles.button}
    >
      {heart}
    </GestureTouchable>
  ) : (
    <Pressable {...press} style={dimWhilePressed([styles.place, styles.button])}>
      {heart}
    </Pressable>
  );
}

// The negative margins enlarge the touch area without changing the layout.
const TOUCH_SIZE = 24;
const styles = StyleSheet.create({
  place: { marginHorizontal: -(TOUCH_SIZE - 14) / 2, marginVertical: -(TOUCH_SIZE - 12) / 2 },
  button: { width: TOUCH_SIZE, height: TOUCH_SIZE, alignItems: 'center', justifyContent: 'center' },
});

/** The number of customers who like a product. Large numbers use the shop's short form, such as "1.2K". */
export const getHeartCount = (count: number, display?: string): string =>
  (count > thresholdHeartCount.HUNDREDS_TO_K_THOUSANDS && display) || String(count);
