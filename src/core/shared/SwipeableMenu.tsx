import { type ReactNode, type Ref, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { textStyles } from '@/core/components/text/textStyles';
import { onCloseKey } from '@/platform/backKey';
import { startMoving } from '@/platform/movement';
import { moveScreenReader } from '@/platform/screenReader';

export interface SwipeMenuOption {
  buttonText: string;
  buttonColor: string;
  /** White by default. */
  textColor?: string;
  buttonIcon?: ReactNode;
  onPress: () => void;
}

interface SwipeableMenuProps {
  children: ReactNode;
  /** Uncovered by a swipe to the left, or through the handle. */
  rightMenuOptions: readonly SwipeMenuOption[];
  shouldRenderOptionsText?: boolean;
  optionWidth?: number;
  /** For lists that fill a row with something else while they scroll: what it shows. Another one has a closed menu. */
  recyclingKey?: string;
  ref?: RefObject<SwipeableMethods | null>;
}

const OPTION_WIDTH = 75;

/** A row with a panel of buttons behind it. */
export function SwipeableMenu({
  children,
  rightMenuOptions: options,
  shouldRenderOptionsText = true,
  optionWidth = OPTION_WIDTH,
  recyclingKey = '',
  ref,
}: SwipeableMenuProps) {
  // Covered buttons would still be found by the keyboard and by screen readers.
  const [uncovered, setUncovered] = useState<string | null>(null);
  const isUncovered = uncovered === recyclingKey;
  const uncover = () => setUncovered(recyclingKey);
  const own = useRef<SwipeableMethods>(null);
  const row = ref ?? own;
  const isOfAnother = uncovered !== null && !isUncovered;
  useLayoutEffect(() => {
    if (!isOfAnother) return;
    row.current?.reset();
    // An open row keeps taps from what it shows, to close itself. Only `close` ends that.
    row.current?.close();
  }, [isOfAnother, row]);
  useEffect(() => {
    if (!isUncovered) return undefined;
    return onCloseKey(() => {
      row.current?.close();
      return true;
    });
  }, [isUncovered, row]);
  return (
    <Swipeable
      ref={row}
      friction={2}
      rightThreshold={40}
      overshootRight={false}
      enableTrackpadTwoFingerGesture
      onSwipeableOpenStartDrag={uncover}
      onSwipeableWillOpen={uncover}
      onSwipeableClose={() => setUncovered(null)}
      renderRightActions={() => (
        <View style={[styles.panel, { width: optionWidth * options.length }]}>
          {isUncovered &&
            options.map((option, index) => (
              <SwipeableMenuButton
                key={option.buttonText}
                {...option}
                hasText={shouldRenderOptionsText}
                // The panel stands before the row: without it the keyboard would go on behind the row.
                ref={index ? undefined : focus}
              />
            ))}
        </View>
      )}
    >
      {children}
    </Swipeable>
  );
}

function focus(button: View | null): void {
  if (!button) return;
  button.focus();
  moveScreenReader(button);
}

const SwipeableMenuButton = ({
  ref,
  buttonText,
  buttonColor,
  textColor = COLORS.WHITE,
  buttonIcon,
  onPress,
  hasText,
}: SwipeMenuOption & { hasText: boolean; ref?: Ref<View> }) => (
  <Pressable
    ref={ref}
    onPress={() => {
      // The row slides back, or the next one takes its place.
      startMoving();
      onPress();
    }}
    role="button"
    accessibilityLabel={buttonText}
    style={({ pressed }) => [styles.button, { backgroundColor: buttonColor }, pressed && styles.pressed]}
  >
    {buttonIcon}
    {hasText && (
      <Text style={[styles.text, { color: textColor }]} numberOfLines={2} adjustsFontSizeToFit>
        {buttonText}
      </Text>
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', gap: 2, paddingLeft: 2 },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: DEVICE_HEIGHT * 0.078 },
  pressed: { opacity: 0.6 },
  text: { ...textStyles.small, paddingHorizontal: 4, textAlign: 'center' },
});
