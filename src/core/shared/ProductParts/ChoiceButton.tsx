import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { toggleState } from '@/core/components/inputs/browserKeys';
import { textStyles } from '@/core/components/text/textStyles';
import { isFrench } from '@/localisation/locale';

interface ChoiceProps {
  caption: string;
  /** The parts of the button's name for screen readers. */
  name: readonly (string | false)[];
  isSelected: boolean;
  isAvailable: boolean;
  choose: () => void;
  testID: string;
  isLength?: boolean;
  mark?: ReactNode;
}

/** Extra touch area above and below the button. Lists need this much vertical padding, or they cut the area off. */
export const CHOICE_MARGIN = 6;

/** A button for one size or length of a product. */
export function ChoiceButton({
  caption,
  name,
  isSelected,
  isAvailable,
  choose,
  testID,
  isLength = false,
  mark,
}: ChoiceProps) {
  return (
    <GestureTouchable
      disabled={!isAvailable}
      hitSlop={{ top: CHOICE_MARGIN, bottom: CHOICE_MARGIN }}
      onPress={isSelected ? undefined : choose}
      accessibilityRole="button"
      accessibilityLabel={name.filter(Boolean).join(', ')}
      accessibilityState={{ selected: isSelected, disabled: !isAvailable }}
      {...toggleState(isSelected)}
      testID={testID}
      style={[styles.choice, isLength && styles.length, isSelected && styles.selected]}
    >
      {!isAvailable && (
        <View pointerEvents="none" style={styles.crossing}>
          <Svg width={isLength ? '100%' : 28} height={22}>
            <Line x1="0" y1="0" x2="100%" y2="100%" stroke={COLORS.DARK_GREY} />
          </Svg>
        </View>
      )}
      <Text style={[isFrench() ? textStyles.tinyStrong : textStyles.smallStrong, isSelected && styles.selectedCaption]}>
        {caption}
      </Text>
      {!!mark && <View style={styles.corner}>{mark}</View>}
    </GestureTouchable>
  );
}

const styles = StyleSheet.create({
  // Grows with the customer's text size.
  choice: {
    minWidth: 40,
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 11,
    borderWidth: 1,
    borderColor: COLORS.PINBALL_GRAY,
    borderRadius: 4,
    backgroundColor: COLORS.WHITE,
  },
  length: { width: DEVICE_WIDTH / 3 - 25, flexShrink: 1, paddingHorizontal: 2 },
  selected: { borderColor: COLORS.BLACK, backgroundColor: COLORS.BLACK },
  selectedCaption: { color: COLORS.WHITE },
  crossing: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  corner: { position: 'absolute', top: 3, right: 3 },
});
