import type { Ref } from 'react';
import { Pressable, type StyleProp, Text, type TextStyle, type View, type ViewStyle } from 'react-native';

import { isiOS, isSmallScreenHeight, moderateScale } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnReturn } from '@/core/components/inputs/browserKeys';
import { linkTextStyle, openAddress } from '@/core/components/text/LinkText';

interface PressableLinkTextProps {
  ref?: Ref<View>;
  text: string;
  /** Opened outside the app; wins over `email`, which wins over `onPress`. */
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
 * A link that stands alone; within a text it is a `LinkText`. An iPhone's screen reader presses that one where the text
 * stood before the page was scrolled.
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
 * A line of text alone is too low to be hit. Upwards it gets no more than this: the margin would win over a button that
 * stands there. What follows the link wins over the margin.
 */
const FINGER = { top: 2, bottom: 12, left: 8, right: 8 };

/** Brings the text down to the baseline of the line around it. */
function baselineShift(): number {
  const size = isiOS() ? (isSmallScreenHeight() ? 3.5 : 2.05) : isSmallScreenHeight() ? 3.05 : 2.3;
  return -moderateScale(size, 0.3);
}
