import { memo } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, type ViewStyle } from 'react-native';

import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';

interface CaptionButtonProps {
  caption: string;
  onPress?: () => void;
  disabled?: boolean;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  buttonContainerStyle?: StyleProp<ViewStyle>;
  captionStyles?: StyleProp<TextStyle>;
}

export const CaptionButton = memo(function CaptionButton({
  caption,
  onPress,
  disabled,
  accessible,
  accessibilityLabel,
  testID,
  buttonContainerStyle,
  captionStyles,
}: CaptionButtonProps) {
  return (
    <Pressable
      style={dimWhilePressed([styles.container, buttonContainerStyle])}
      onPress={onPress}
      disabled={disabled}
      hitSlop={8}
      role="button"
      accessible={accessible}
      aria-disabled={disabled}
      accessibilityLabel={accessibilityLabel ?? caption}
      testID={testID}
    >
      <Text style={captionStyles} numberOfLines={1}>
        {caption}
      </Text>
    </Pressable>
  );
});

const styles = StyleSheet.create({ container: { alignItems: 'center', justifyContent: 'center' } });
