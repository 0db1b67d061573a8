import type { NavigationProp } from '@react-navigation/native';
import { Keyboard, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { NAV } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { disc } from '@/core/components/buttons/disc';
import { CloseIcon } from '@/core/components/pictures/icons';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

interface CloseButtonProps {
  navigation?: Pick<NavigationProp<RouteParams>, 'canGoBack' | 'goBack' | 'navigate'>;
  /** Replaces the default action, which returns to the previous screen. */
  onPress?: () => void;
  /** Runs before the keyboard is closed and the main action starts. */
  onPressExtra?: () => void;
  /** With 0, the icon has a white square behind it instead of a round background. */
  circleOpacity?: number;
  strokeWidth?: number;
  width?: number;
  height?: number;
  accessibilityLabel?: string;
  testID?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

export function CloseButton({
  navigation,
  onPress,
  onPressExtra,
  circleOpacity = 0.85,
  strokeWidth = 0,
  width,
  height,
  accessibilityLabel,
  testID = 'button-close',
  containerStyle,
}: CloseButtonProps) {
  const close = (): void => {
    onPressExtra?.();
    Keyboard.dismiss();
    if (onPress) onPress();
    else if (navigation?.canGoBack()) navigation.goBack();
    else navigation?.navigate(NAV.TABS.HOME, { screen: NAV.KEYS.HOME });
  };

  return (
    <Button
      variant="bare"
      onPress={close}
      hitSlop={6}
      buttonStyles={[circleOpacity ? styles.disc : styles.square, containerStyle]}
      accessibilityLabel={accessibilityLabel ?? mergedTranslator.t('search.close')}
      testID={testID}
    >
      <CloseIcon strokeWidth={strokeWidth} width={width} height={height} />
    </Button>
  );
}

const styles = StyleSheet.create({
  disc: { ...disc, marginRight: 2 },
  square: {
    width: DEVICE_WIDTH * 0.12,
    height: DEVICE_HEIGHT * 0.06,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.WHITE,
  },
});
