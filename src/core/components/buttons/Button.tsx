import { memo } from 'react';
import {
  type ImageSourcePropType,
  type ImageStyle,
  type Insets,
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalMedium } from '@/constants/device';
import { STYLES } from '@/constants/styles';
import { AppImage } from '@/core/components/pictures/AppImage';

type ButtonKind = typeof STYLES.TEXT_BTN | typeof STYLES.ICON_BTN | typeof STYLES.ICON_TEXT_BTN;

export interface ButtonProps {
  type?: ButtonKind;
  caption?: string;
  icon?: ImageSourcePropType;
  onPress?: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  disabled?: boolean;
  numberOfLines?: number;
  /** One view instead of a button inside a container. */
  removeWrapper?: boolean;
  hitSlop?: number | Insets;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  containerStyles?: StyleProp<ViewStyle>;
  buttonStyles?: StyleProp<ViewStyle>;
  buttonContentStyles?: StyleProp<ViewStyle>;
  captionStyles?: StyleProp<TextStyle>;
  iconStyles?: StyleProp<ImageStyle>;
}

export const Button = memo(function Button({
  type,
  caption,
  icon,
  onPress,
  onLayout,
  disabled = false,
  numberOfLines = 1,
  removeWrapper,
  hitSlop,
  accessible,
  accessibilityLabel,
  testID,
  containerStyles,
  buttonStyles,
  buttonContentStyles,
  captionStyles,
  iconStyles,
}: ButtonProps) {
  const captionText = caption ? (
    <Text style={[styles.caption, captionStyles]} numberOfLines={numberOfLines}>
      {caption}
    </Text>
  ) : null;
  const picture = icon ? <AppImage source={icon} style={[buttonParts.icon, iconStyles]} contentFit="contain" /> : null;

  const content = () => {
    switch (type) {
      case STYLES.ICON_BTN:
        return <View style={[buttonParts.iconContent, buttonContentStyles]}>{picture}</View>;
      case STYLES.ICON_TEXT_BTN:
        return (
          <View style={[buttonParts.content, buttonContentStyles]}>
            {picture}
            {captionText}
          </View>
        );
      default:
        return <View style={buttonContentStyles}>{captionText}</View>;
    }
  };

  const button = (
    <TouchableOpacity
      style={[buttonStyles, removeWrapper && containerStyles, disabled && buttonParts.disabled]}
      onPress={onPress}
      onLayout={removeWrapper ? onLayout : undefined}
      disabled={disabled}
      hitSlop={hitSlop}
      role="button"
      accessible={accessible}
      aria-disabled={disabled}
      accessibilityLabel={accessibilityLabel ?? caption}
      testID={testID}
    >
      {content()}
    </TouchableOpacity>
  );
  if (removeWrapper) return button;
  return (
    <View style={containerStyles} onLayout={onLayout}>
      {button}
    </View>
  );
});

const styles = StyleSheet.create({
  caption: { color: COLORS.BLACK, fontSize: 12, fontFamily: fontFamilyGlobalMedium, textAlign: 'center' },
});

/** Measures of every button of these kinds. */
export const buttonParts = StyleSheet.create({
  icon: { width: 22, height: 22 },
  iconContent: { width: 35, height: 35, alignItems: 'center', justifyContent: 'center' },
  content: { height: 35, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.25 },
});
