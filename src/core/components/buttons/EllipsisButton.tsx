import { type ComponentType, memo } from 'react';
import { type ImageSourcePropType, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalMedium } from '@/constants/device';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { STYLES } from '@/constants/styles';
import { buttonParts, type ButtonProps } from '@/core/components/buttons/Button';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { AnimatedEllipsis } from '@/core/components/feedback/AnimatedEllipsis';
import { AppImage } from '@/core/components/pictures/AppImage';

type DrawnIcon = ComponentType<{ style?: StyleProp<ViewStyle> }>;

interface EllipsisButtonProps extends Omit<ButtonProps, 'icon' | 'removeWrapper' | 'hitSlop'> {
  icon?: ImageSourcePropType | DrawnIcon;
  /** Replaces the caption with an animated ellipsis. */
  isFiltering?: boolean;
  disallowInterruption?: boolean;
}

function isDrawnIcon(icon: ImageSourcePropType | DrawnIcon): icon is DrawnIcon {
  return typeof icon === 'function';
}

export const EllipsisButton = memo(function EllipsisButton({
  type,
  caption,
  icon,
  onPress,
  onLayout,
  disabled = false,
  isFiltering,
  numberOfLines = 1,
  disallowInterruption = false,
  accessible,
  accessibilityLabel,
  testID,
  containerStyles,
  buttonStyles,
  buttonContentStyles,
  captionStyles,
  iconStyles,
}: EllipsisButtonProps) {
  const picture = () => {
    if (!icon) return null;
    if (!isDrawnIcon(icon)) {
      return <AppImage source={icon} style={[buttonParts.icon, iconStyles]} contentFit="contain" />;
    }
    const Icon = icon;
    return <Icon style={iconStyles as StyleProp<ViewStyle>} />;
  };

  const content = () => {
    if (type === STYLES.ICON_BTN) {
      return <View style={[buttonParts.iconContent, buttonContentStyles]}>{picture()}</View>;
    }
    if (type === STYLES.TEXT_BTN && isFiltering) {
      return (
        <AnimatedEllipsis
          numberOfDots={3}
          animationDelay={100}
          minOpacity={0.1}
          style={styles.dots}
          textContainer={buttonParts.content}
          buttonContentStyles={buttonContentStyles}
        />
      );
    }
    return (
      <View style={[buttonParts.content, buttonContentStyles]}>
        {type !== STYLES.TEXT_BTN && picture()}
        {caption ? (
          <Text style={[styles.caption, captionStyles]} numberOfLines={numberOfLines}>
            {` ${caption} `}
          </Text>
        ) : null}
      </View>
    );
  };

  return (
    <GestureTouchable
      containerStyle={containerStyles}
      onPress={onPress}
      onLayout={onLayout}
      disabled={disabled}
      disallowInterruption={disallowInterruption}
      accessibilityRole="button"
      accessible={accessible}
      accessibilityLabel={accessibilityLabel ?? caption}
      testID={testID}
    >
      <View style={[buttonStyles, disabled && buttonParts.disabled]}>{content()}</View>
    </GestureTouchable>
  );
});

const styles = StyleSheet.create({
  caption: {
    color: COLORS.BLACK,
    fontSize: QAV_DIMENSIONS.fontsize_btn,
    fontFamily: fontFamilyGlobalMedium,
    textAlign: 'center',
  },
  dots: {
    color: COLORS.WHITE,
    fontSize: QAV_DIMENSIONS.fontsize_30,
    fontWeight: '900',
    letterSpacing: -2,
  },
});
