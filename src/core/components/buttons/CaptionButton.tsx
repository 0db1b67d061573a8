import type { StyleProp, ViewStyle } from 'react-native';

import { Button, type ButtonProps } from '@/core/components/buttons/Button';

interface CaptionButtonProps extends Pick<
  ButtonProps,
  'onPress' | 'disabled' | 'hitSlop' | 'isInSheet' | 'accessible' | 'accessibilityLabel' | 'testID' | 'captionStyles'
> {
  caption: string;
  buttonContainerStyle?: StyleProp<ViewStyle>;
}

/** A text-only button. */
export function CaptionButton({ buttonContainerStyle, hitSlop = 8, ...button }: CaptionButtonProps) {
  return (
    <Button
      {...button}
      variant="bare"
      hitSlop={hitSlop}
      buttonStyles={[{ alignItems: 'center', justifyContent: 'center' }, buttonContainerStyle]}
    />
  );
}
