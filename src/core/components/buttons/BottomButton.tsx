import { Keyboard, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { Button, type ButtonProps } from '@/core/components/buttons/Button';
import { useBottomInset } from '@/core/components/layout/screenEdges';

export interface BottomButtonProps extends Pick<ButtonProps, 'disabled' | 'accessibilityLabel' | 'testID'> {
  buttonText: string;
  onPressExtra?: () => void;
  /** Shows a spinner. To block presses, set `disabled` too. */
  isLoading?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A full-width button at the bottom of a page. Each press also closes the keyboard. */
export function BottomButton({
  buttonText,
  onPressExtra,
  isLoading,
  accessibilityLabel = buttonText,
  style,
  textStyle,
  ...button
}: BottomButtonProps) {
  const marginBottom = useBottomInset() + 8;
  return (
    <Button
      {...button}
      variant="bar"
      numberOfLines={2}
      caption={buttonText.toUpperCase()}
      accessibilityLabel={accessibilityLabel}
      isBusy={isLoading}
      onPress={() => {
        onPressExtra?.();
        Keyboard.dismiss();
      }}
      buttonStyles={[{ marginBottom }, style]}
      captionStyles={textStyle}
    />
  );
}
