/*
 * Draws a button from a caption, an icon or both, and can show moving dots while work is in
 * progress. The caption and the picture are built first, then `type` decides which of them the
 * content contains, and a touchable wrapper adds the press handling and accessibility. Each stage
 * is memoised on its own inputs, so callers benefit only if they pass stable style and icon
 * references.
 */
import { memo, useMemo, type ComponentType } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type ImageSourcePropType,
  type ImageStyle,
  type LayoutChangeEvent,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { AnimatedEllipsis } from '@/core/components/AnimatedEllipsis/AnimatedEllipsis';
import { AppImage } from '@/core/components/AppImage/AppImage';
import type { ButtonKind } from '@/core/components/Button/Button';
import { GestureTouchable } from '@/core/components/GestureTouchable/GestureTouchable';
import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalMedium } from '@/constants/device';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { STYLES } from '@/constants/styles';

type DrawnIcon = ComponentType<{ style?: StyleProp<ViewStyle> }>;

export interface EllipsisButtonProps {
  type?: ButtonKind;
  caption?: string;
  icon?: ImageSourcePropType | DrawnIcon;
  onPress?: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  disabled?: boolean;
  /** Busy: moving dots stand in for the caption. */
  isFiltering?: boolean;
  numberOfLines?: number;
  disallowInterruption?: boolean;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  containerStyles?: StyleProp<ViewStyle>;
  buttonStyles?: StyleProp<ViewStyle>;
  buttonContentStyles?: StyleProp<ViewStyle>;
  captionStyles?: StyleProp<TextStyle>;
  iconStyles?: StyleProp<ImageStyle>;
}

/**
 * Image sources are numbers, objects or arrays, so a function must be a component. A component
 * wrapped in `memo` or `forwardRef` is an object and would be treated as an image source; pass a
 * plain function or class component.
 */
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
  // An empty or missing caption gives null, so no blank text takes up room. The spaces on both
  // sides keep the caption off a neighbouring icon.
  const captionText = useMemo(
    () =>
      caption ? (
        <Text style={[styles.caption, captionStyles]} numberOfLines={numberOfLines}>
          {` ${caption} `}
        </Text>
      ) : null,
    [caption, captionStyles, numberOfLines],
  );
  const picture = useMemo(() => {
    if (!icon) return null;
    if (isDrawnIcon(icon)) {
      const Icon = icon;
      // The cast only satisfies the type checker; image styles reach the drawn icon unchanged.
      return <Icon style={iconStyles as StyleProp<ViewStyle>} />;
    }
    return <AppImage source={icon} style={[styles.icon, iconStyles]} contentFit="contain" />;
  }, [icon, iconStyles]);
  const content = useMemo(() => {
    if (type === STYLES.ICON_BTN) {
      return <View style={[styles.iconContent, buttonContentStyles]}>{picture}</View>;
    }
    // Only text buttons swap to dots; other types ignore `isFiltering`. It doesn't block presses
    // either, so pass `disabled` for that.
    if (type === STYLES.TEXT_BTN && isFiltering) {
      return (
        <AnimatedEllipsis
          numberOfDots={3}
          animationDelay={100}
          minOpacity={0.1}
          style={styles.dots}
          textContainer={styles.content}
          buttonContentStyles={buttonContentStyles}
        />
      );
    }
    // Without a `type`, the button shows the icon followed by the caption.
    return (
      <View style={[styles.content, buttonContentStyles]}>
        {type !== STYLES.TEXT_BTN && picture}
        {captionText}
      </View>
    );
  }, [type, isFiltering, buttonContentStyles, picture, captionText]);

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
      <View style={[buttonStyles, disabled && styles.disabled]}>{content}</View>
    </GestureTouchable>
  );
});

/**
 * The dots are white whatever `captionStyles` says, so they need a darker button behind them.
 */
const styles = StyleSheet.create({
  caption: {
    color: COLORS.BLACK,
    fontSize: QAV_DIMENSIONS.fontsize_btn,
    fontFamily: fontFamilyGlobalMedium,
    textAlign: 'center',
  },
  icon: { width: 22, height: 22 },
  iconContent: { width: 35, height: 35, alignItems: 'center', justifyContent: 'center' },
  content: { height: 35, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  dots: {
    color: COLORS.WHITE,
    fontSize: QAV_DIMENSIONS.fontsize_30,
    fontWeight: '900',
    letterSpacing: -2,
  },
  disabled: { opacity: 0.25 },
});
