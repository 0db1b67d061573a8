import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { Button, type ButtonProps } from '@/core/components/buttons/Button';
import { ChevronRightIcon } from '@/core/components/pictures/icons';

interface TextButtonProps extends Pick<
  ButtonProps,
  'onPress' | 'disabled' | 'accessible' | 'accessibilityLabel' | 'accessibilityHint' | 'testID'
> {
  text: string;
  /** `disableStyleGray` and `disableStyleWhite` style two overlays that are visible while the button is disabled. */
  disableStyleGray?: StyleProp<ViewStyle>;
  disableStyleWhite?: StyleProp<ViewStyle>;
  withTopRightIcon?: boolean;
  topRightIcon?: ReactNode;
  /** If set, an arrow with this style follows the text. */
  insideIconStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A text button that also works inside `PageSheet`. */
export function TextButton({
  text,
  disabled,
  disableStyleGray,
  disableStyleWhite,
  withTopRightIcon,
  topRightIcon,
  insideIconStyle,
  accessibilityLabel = text,
  buttonStyle,
  textStyle,
  ...button
}: TextButtonProps) {
  return (
    <Button
      {...button}
      variant="bare"
      isInSheet
      disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      buttonStyles={buttonStyle}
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
    </Button>
  );
}
