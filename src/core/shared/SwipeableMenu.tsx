import { type ReactNode, type Ref, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import Swipeable, { type SwipeableMethods, SwipeDirection } from 'react-native-gesture-handler/ReanimatedSwipeable';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { textStyles } from '@/core/components/text/textStyles';
import { onCloseKey } from '@/platform/backKey';
import { endDrag } from '@/platform/dragEnd';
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
  rightMenuOptions?: readonly SwipeMenuOption[];
  /** The same for a swipe to the right. */
  leftMenuOptions?: readonly SwipeMenuOption[];
  shouldRenderOptionsText?: boolean;
  /** On the right. On the left a button is as wide as it needs. */
  optionWidth?: number;
  /** Between the row and the buttons on its right. */
  space?: number;
  /** For lists that fill a row with something else while they scroll: what it shows. Another one has a closed menu. */
  recyclingKey?: string;
  /** Whether it opens by itself, to show that it is there. */
  isHint?: () => boolean;
  ref?: RefObject<SwipeableMethods | null>;
}

const OPTION_WIDTH = 75;

type Side = 'left' | 'right';

interface Uncovered {
  /** What the row shows. */
  key: string;
  /** Not known yet while the row is being moved. */
  side?: Side;
  /** The customer hasn't asked for it: neither the back key nor the keyboard is meant for it. */
  isHint?: boolean;
}

/** A row with a panel of buttons behind it, at its right, its left or both. */
export function SwipeableMenu({
  children,
  rightMenuOptions,
  leftMenuOptions,
  shouldRenderOptionsText = true,
  optionWidth = OPTION_WIDTH,
  space = 2,
  recyclingKey = '',
  isHint,
  ref,
}: SwipeableMenuProps) {
  // Covered buttons would still be found by the keyboard and by screen readers.
  const [uncovered, setUncovered] = useState<Uncovered | null>(null);
  const isUncovered = uncovered?.key === recyclingKey;
  const isInUse = isUncovered && !uncovered.isHint;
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
    if (!isInUse) return undefined;
    return onCloseKey(() => {
      row.current?.close();
      return true;
    });
  }, [isInUse, row]);

  const isReachable = (side: Side) => isUncovered && (uncovered.side ?? side) === side;
  const renderButtons = (side: Side, options: readonly SwipeMenuOption[]) =>
    options.map((option, index) => (
      <SwipeableMenuButton
        key={option.buttonText}
        {...option}
        hasText={shouldRenderOptionsText}
        isReachable={isReachable(side)}
        style={side === 'right' && styles.share}
        // The panel stands before the row: without it the keyboard would go on behind the row.
        ref={index === 0 && isInUse && uncovered.side === side ? focus : undefined}
      />
    ));
  return (
    <Swipeable
      ref={row}
      friction={2}
      leftThreshold={30}
      rightThreshold={40}
      overshootLeft={false}
      overshootRight={false}
      enableTrackpadTwoFingerGesture
      onSwipeableOpenStartDrag={() => setUncovered({ key: recyclingKey })}
      onSwipeableWillOpen={(direction) => {
        endDrag();
        // The direction is that of the row.
        const side = direction === SwipeDirection.RIGHT ? 'left' : 'right';
        setUncovered({ key: recyclingKey, side, isHint: isHint?.() });
      }}
      onSwipeableWillClose={endDrag}
      onSwipeableClose={() => setUncovered(null)}
      renderLeftActions={
        leftMenuOptions &&
        (() => (
          // Its buttons tell how far the row can be moved, so they are always there.
          <View aria-hidden={!isReachable('left')} style={styles.leftPanel}>
            {renderButtons('left', leftMenuOptions)}
          </View>
        ))
      }
      renderRightActions={
        rightMenuOptions &&
        (() => (
          <View style={[styles.panel, { width: optionWidth * rightMenuOptions.length, paddingLeft: space }]}>
            {isReachable('right') && renderButtons('right', rightMenuOptions)}
          </View>
        ))
      }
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

interface SwipeableMenuButtonProps extends SwipeMenuOption {
  ref?: Ref<View>;
  hasText: boolean;
  isReachable: boolean;
  style?: StyleProp<ViewStyle>;
}

const SwipeableMenuButton = ({
  ref,
  buttonText,
  buttonColor,
  textColor = COLORS.WHITE,
  buttonIcon,
  onPress,
  hasText,
  isReachable,
  style,
}: SwipeableMenuButtonProps) => (
  <Pressable
    ref={ref}
    tabIndex={isReachable ? 0 : -1}
    onPress={() => {
      // The row slides back, or the next one takes its place.
      startMoving();
      onPress();
    }}
    role="button"
    accessibilityLabel={buttonText}
    style={({ pressed }) => [styles.button, style, { backgroundColor: buttonColor }, pressed && styles.pressed]}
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
  panel: { flexDirection: 'row', gap: 2 },
  leftPanel: { flexDirection: 'row', gap: 2, paddingHorizontal: 1 },
  button: { minWidth: 44, alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: DEVICE_HEIGHT * 0.078 },
  share: { flex: 1 },
  pressed: { opacity: 0.6 },
  text: { ...textStyles.small, paddingHorizontal: 4, textAlign: 'center' },
});
