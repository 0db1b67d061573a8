import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { ChevronRightIcon } from '@/core/components/pictures/icons';

interface TextButtonProps {
  text: string;
  onPress?: () => void;
  disabled?: boolean;
  /** Styles of two overlays that are drawn while the button is disabled. */
  disableStyleGray?: StyleProp<ViewStyle>;
  disableStyleWhite?: StyleProp<ViewStyle>;
  withTopRightIcon?: boolean;
  topRightIcon?: ReactNode;
  /** When given, an arrow follows the text in this style. */
  insideIconStyle?: StyleProp<ViewStyle>;
  accessible?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
  buttonStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A text button that works inside bottom sheets. */
export function TextButton({
  text,
  onPress,
  disabled,
  disableStyleGray,
  disableStyleWhite,
  withTopRightIcon,
  topRightIcon,
  insideIconStyle,
  accessible,
  accessibilityLabel,
  accessibilityHint,
  testID,
  buttonStyle,
  textStyle,
}: TextButtonProps) {
  return (
    <GestureTouchable
      style={buttonStyle}
      onPress={onPress}
      disabled={disabled}
      accessibilityRole="button"
      accessible={accessible}
      accessibilityLabel={accessibilityLabel ?? text}
      accessibilityHint={accessibilityHint}
      testID={testID}
    >
      {withTopRightIcon && topRightIcon}
      {disableStyleGray != null && <View style={disabled && disableStyleGray} />}
      {disableStyleWhite != null && <View style={disabled && disableStyleWhite} />}
      <Text style={textStyle}>{text}</Text>
      {insideIconStyle != null && (
        <View style={insideIconStyle}>
          <ChevronRightIcon />
        </View>
      )}
    </GestureTouchable>
  );
}
