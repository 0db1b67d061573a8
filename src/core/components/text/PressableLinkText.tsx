import type { Ref } from 'react';
import { Pressable, type StyleProp, Text, type TextStyle, type View, type ViewStyle } from 'react-native';

import { isiOS, isSmallScreenHeight, moderateScale } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnReturn } from '@/core/components/inputs/browserKeys';
import { linkTextStyle, openAddress } from '@/core/components/text/LinkText';

interface PressableLinkTextProps {
  ref?: Ref<View>;
  text: string;
  /** Opened outside the app. `url` takes precedence over `email`, and `email` over `onPress`. */
  url?: string;
  email?: string;
  onPress?: () => void;
  numberOfLines?: number;
  textStyle?: StyleProp<TextStyle>;
  pressableContainerStyle?: StyleProp<ViewStyle>;
  testID?: string;
  textTestID?: string;
  accessibilityLabel?: string;
}

/**
 * A link that stands alone. Use `LinkText` only for links within a text: after the page has been scrolled, an iPhone's
 * screen reader taps a `LinkText` at its old position.
 */
export function PressableLinkText({
  ref,
  text,
  url,
  email,
  onPress,
  numberOfLines = 0,
  textStyle,
  pressableContainerStyle,
  testID,
  textTestID,
  accessibilityLabel,
}: PressableLinkTextProps) {
  const press = (): void => {
    if (url) openAddress(url);
    else if (email) openAddress(`mailto:${email}`);
    else onPress?.();
  };

  return (
    <Pressable
      ref={ref}
      style={dimWhilePressed(pressableContainerStyle)}
      onPress={press}
      hitSlop={FINGER}
      role="link"
      {...pressOnReturn(press)}
      accessibilityLabel={accessibilityLabel ?? text}
      testID={testID}
    >
      <Text
        style={[linkTextStyle, { marginBottom: baselineShift() }, textStyle]}
        numberOfLines={numberOfLines}
        testID={textTestID}
      >
        {text}
      </Text>
    </Pressable>
  );
}

/**
 * Enlarges the touch area, because a single line of text is hard to hit. Keep `top` small: a larger value would take
 * touches from a button above the link. Views below the link lie on top of the area, so they keep their touches.
 */
const FINGER = { top: 2, bottom: 12, left: 8, right: 8 };

/** Moves the text down slightly, to line it up with a text beside the link. */
function baselineShift(): number {
  const size = isiOS() ? (isSmallScreenHeight() ? 3.5 : 2.05) : isSmallScreenHeight() ? 3.05 : 2.3;
  return -moderateScale(size, 0.3);
}
