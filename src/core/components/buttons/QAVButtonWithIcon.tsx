import { cloneElement, type ReactElement } from 'react';
import {
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { STYLES } from '@/constants/styles';
import { Button, type ButtonProps } from '@/core/components/buttons/Button';
import { AppImage } from '@/core/components/pictures/AppImage';

interface QAVButtonWithIconProps extends Pick<
  ButtonProps,
  | 'onPress'
  | 'disabled'
  | 'numberOfLines'
  | 'adjustsFontSizeToFit'
  | 'minimumFontScale'
  | 'accessible'
  | 'accessibilityLabel'
  | 'testID'
> {
  variant?: 'main' | 'brand' | 'outline';
  label?: string;
  icon?: {
    source?: ImageSourcePropType;
    component?: ReactElement<{ width?: number; height?: number }>;
  };
  containerStyle?: StyleProp<ViewStyle>;
  iconContainerStyle?: StyleProp<ViewStyle>;
  textContainerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

/** A button across the full width of a page, with an optional icon. */
export function QAVButtonWithIcon({
  variant = 'main',
  label,
  icon,
  containerStyle,
  iconContainerStyle,
  textContainerStyle,
  labelStyle,
  ...button
}: QAVButtonWithIconProps) {
  const drawing = icon && (
    <View style={[styles.icon, label != null && styles.iconBeforeLabel, iconContainerStyle]}>
      {icon.source != null && <AppImage source={icon.source} style={styles.picture} contentFit="scale-down" />}
      {icon.component != null && cloneElement(icon.component, { width: 27, height: 27 })}
    </View>
  );
  return (
    <Button
      {...button}
      variant={variant}
      type={drawing ? STYLES.ICON_TEXT_BTN : STYLES.TEXT_BTN}
      icon={drawing}
      caption={label}
      buttonStyles={containerStyle}
      buttonContentStyles={textContainerStyle}
      captionStyles={labelStyle}
    />
  );
}

const styles = StyleSheet.create({
  icon: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  iconBeforeLabel: { marginRight: 10 },
  picture: { width: 20, height: 20 },
});
