import { cloneElement, memo, type ReactElement } from 'react';
import {
  type ImageSourcePropType,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, fontFamilyGlobalRegular } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { AppImage } from '@/core/components/pictures/AppImage';

interface QAVButtonWithIconProps {
  label?: string;
  icon?: {
    source?: ImageSourcePropType;
    component?: ReactElement<{ width?: number; height?: number }>;
  };
  onPress?: () => void;
  disabled?: boolean;
  numberOfLines?: number;
  adjustsFontSizeToFit?: boolean;
  minimumFontScale?: number;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  containerStyle?: StyleProp<ViewStyle>;
  iconContainerStyle?: StyleProp<ViewStyle>;
  textContainerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

export const QAVButtonWithIcon = memo(function QAVButtonWithIcon({
  label,
  icon,
  onPress,
  disabled = false,
  numberOfLines = 1,
  adjustsFontSizeToFit = false,
  minimumFontScale,
  accessible,
  accessibilityLabel,
  testID,
  containerStyle,
  iconContainerStyle,
  textContainerStyle,
  labelStyle,
}: QAVButtonWithIconProps) {
  return (
    <Pressable
      onPress={onPress}
      disabled={disabled}
      style={dimWhilePressed([styles.container, containerStyle, disabled && styles.disabled])}
      role="button"
      accessible={accessible}
      aria-disabled={disabled}
      accessibilityLabel={accessibilityLabel ?? label}
      testID={testID}
    >
      {icon?.source != null && (
        <View style={[styles.iconContainer, iconContainerStyle]}>
          <AppImage source={icon.source} style={styles.picture} contentFit="scale-down" />
        </View>
      )}
      {icon?.component != null && (
        <View style={[styles.iconContainer, iconContainerStyle]}>
          {cloneElement(icon.component, { width: 27, height: 27 })}
        </View>
      )}
      {label != null && (
        <View style={[styles.textContainer, textContainerStyle]}>
          <Text
            style={[styles.label, labelStyle, disabled && styles.disabledLabel]}
            numberOfLines={numberOfLines}
            adjustsFontSizeToFit={adjustsFontSizeToFit}
            minimumFontScale={minimumFontScale}
          >
            {label}
          </Text>
        </View>
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    height: DEVICE_HEIGHT * 0.06,
    width: DEVICE_WIDTH * 0.89,
    marginVertical: 10,
    backgroundColor: COLORS.BLACK,
  },
  disabled: { backgroundColor: COLORS.DISABLED_BTN_GREY, borderWidth: 0 },
  iconContainer: { height: '100%', justifyContent: 'center', alignItems: 'center', marginRight: 10 },
  picture: { width: 20, height: 20 },
  textContainer: { flexShrink: 1, justifyContent: 'center' },
  label: {
    color: COLORS.WHITE,
    fontFamily: fontFamilyGlobalRegular,
    fontSize: 13,
    letterSpacing: 0.6,
    textAlign: 'center',
  },
  disabledLabel: { color: COLORS.WHITE },
});
