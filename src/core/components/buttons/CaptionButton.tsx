import type { StyleProp, ViewStyle } from 'react-native';

import { Button, type ButtonProps } from '@/core/components/buttons/Button';

interface CaptionButtonProps extends Pick<
  ButtonProps,
  'onPress' | 'disabled' | 'isInSheet' | 'accessible' | 'accessibilityLabel' | 'testID' | 'captionStyles'
> {
  caption: string;
  buttonContainerStyle?: StyleProp<ViewStyle>;
}

/** One line of text that can be pressed. */
export function CaptionButton({ buttonContainerStyle, ...button }: CaptionButtonProps) {
  return (
    <Button
      {...button}
      variant="bare"
      hitSlop={8}
      buttonStyles={[{ alignItems: 'center', justifyContent: 'center' }, buttonContainerStyle]}
    />
  );
}
